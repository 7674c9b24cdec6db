using Server;

// Whoever starts the server for himself alone holds its input; when that ends, so does the server.
bool untilInputEnds = args is ["--until-input-ends", ..];
ServerOptions options;
try
{
    options = ServerOptions.Parse(untilInputEnds ? args[1..] : args);
}
catch (FormatException e)
{
    Console.Error.WriteLine(e.Message);
    return 2;
}

GameServer opened;
try
{
    opened = new(options);
}
catch (UnusableFileException e)
{
    Console.Error.WriteLine(e);
    Console.WriteLine($"unusable {e.Reason} {e.Remedy?.ToString() ?? "none"}");
    return 3;
}
using var server = opened;
Console.WriteLine($"world {server.WorldPort} continent {server.ContinentPort} assets {server.AssetPort}");

using var stop = new CancellationTokenSource();
Console.CancelKeyPress += (_, pressed) =>
{
    pressed.Cancel = true;
    stop.Cancel();
};
var ended = untilInputEnds ? Console.OpenStandardInput().CopyToAsync(Stream.Null, stop.Token) : Task.Delay(Timeout.Infinite, stop.Token);
// Stopped by hand, by who started it, or because the castles' file was damaged meanwhile: the next start says what helps.
return await Task.WhenAny(ended, server.Damaged) == server.Damaged ? 3 : 0;
