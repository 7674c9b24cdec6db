using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Running;

// players          many players on one server
// hour [MINUTES]   somebody plays the whole game
// map [MINUTES]    somebody plays the world map alone
// ways [MINUTES]   somebody goes to and fro between title, town and map
//                  all three fail on exceptions, and on refusals that a player could not read or foresee
// flight [SECONDS] over the world map, for its longest frame
// anything else    is for the benchmarks, such as --filter *TownBench*
if (args is ["players", ..]) await Bench.PlayerLoad.Run();
else if (args is ["hour" or "map" or "ways", ..])
    return Bench.HourOfPlay.Run(args is [_, var minutes] ? int.Parse(minutes) : 60, args[0] switch
    {
        "map" => static p => p.PlayMapRound(),
        "ways" => static p => p.PlayWays(),
        _ => static p => p.PlayRound(),
    });
else if (args is ["flight", ..]) Bench.MapFlight.Run(args is [_, var seconds] ? int.Parse(seconds) : 60);
// Reports go where all build output goes.
else BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args, DefaultConfig.Instance.WithArtifactsPath("artifacts/bench"));
return 0;
