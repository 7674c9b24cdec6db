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
    Console.Error.WriteLine(e.Message);
    Console.WriteLine($"unusable {e.Reason} {(e.Spare is { } made ? new DateTimeOffset(made).ToUnixTimeSeconds() : 0)}");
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
try
{
    if (untilInputEnds)
        await Console.OpenStandardInput().CopyToAsync(Stream.Null, stop.Token);
    else
        await Task.Delay(Timeout.Infinite, stop.Token);
}
catch (OperationCanceledException)
{
    // Stopped by hand.
}
return 0;
