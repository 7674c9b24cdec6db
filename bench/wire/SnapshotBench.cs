using System.Buffers;
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Configs;
using MemoryPack;

namespace Tavrin.Packet;

/// <summary>The sign-in snapshot of a rich player: 200 heroes, 2000 items, 500 pieces of equipment.</summary>
[MemoryDiagnoser, MinColumn]
[GroupBenchmarksBy(BenchmarkLogicalGroupRule.ByCategory)]
[CategoriesColumn]
public class SnapshotBench
{
    readonly ENTER_DOMINION_RES snapshot = Snapshots.Rich();
    readonly ByteStream stream = new();
    readonly ArrayBufferWriter<byte> rivalStream = new();
    byte[] frame = [], rivalFrame = [];

    [GlobalSetup]
    public void Write()
    {
        frame = Frames.Write(snapshot)!;
        rivalFrame = MemoryPackSerializer.Serialize(snapshot);
        if (!MemoryPackSerializer.Serialize(frame.Read<ENTER_DOMINION_RES>()).AsSpan().SequenceEqual(rivalFrame))
            throw new InvalidOperationException("the two serialisers carry different data");
        Console.WriteLine($"// frame {frame.Length} bytes, MemoryPack {rivalFrame.Length} bytes");
    }

    [Benchmark, BenchmarkCategory("encode")]
    public int Encode()
    {
        stream.Clear();
        snapshot.Encode(stream);
        return stream.Length;
    }

    [Benchmark(Baseline = true), BenchmarkCategory("encode")]
    public int EncodeMemoryPack()
    {
        rivalStream.ResetWrittenCount();
        MemoryPackSerializer.Serialize(rivalStream, snapshot);
        return rivalStream.WrittenCount;
    }

    [Benchmark, BenchmarkCategory("decode")]
    public ENTER_DOMINION_RES Decode() => frame.Read<ENTER_DOMINION_RES>();

    [Benchmark(Baseline = true), BenchmarkCategory("decode")]
    public ENTER_DOMINION_RES? DecodeMemoryPack() => MemoryPackSerializer.Deserialize<ENTER_DOMINION_RES>(rivalFrame);
}
