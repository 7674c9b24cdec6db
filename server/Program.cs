using Server;

ServerOptions options;
try
{
    options = ServerOptions.Parse(args);
}
catch (FormatException e)
{
    Console.Error.WriteLine(e.Message);
    return 2;
}

using var server = new GameServer(options);
Console.WriteLine($"world {server.WorldPort} continent {server.ContinentPort} assets {server.AssetPort}");

// Whoever started the server holds its input; when that ends, so does the server.
using var stop = new CancellationTokenSource();
Console.CancelKeyPress += (_, pressed) =>
{
    pressed.Cancel = true;
    stop.Cancel();
};
try
{
    byte[] nothing = new byte[256];
    using var input = Console.OpenStandardInput();
    while (await input.ReadAsync(nothing, stop.Token) > 0)
    {
    }
}
catch (OperationCanceledException)
{
    // Stopped by hand.
}
return 0;
