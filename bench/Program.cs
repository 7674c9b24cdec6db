using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Running;

if (args is ["players", ..]) await Bench.PlayerLoad.Run();
// Reports go where all build output goes.
else BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args, DefaultConfig.Instance.WithArtifactsPath("artifacts/bench"));
