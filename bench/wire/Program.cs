/*
 * Runs SnapshotBench with an added job of fifteen iterations inside this process and puts the
 * results beside the program.
 */
using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Running;
using BenchmarkDotNet.Toolchains.InProcess.Emit;
using Tavrin.Packet;

BenchmarkRunner.Run<SnapshotBench>(DefaultConfig.Instance
    .AddJob(Job.ShortRun.WithToolchain(InProcessEmitToolchain.Instance).WithIterationCount(15))
    .WithArtifactsPath(Path.Combine(AppContext.BaseDirectory, "results")));
