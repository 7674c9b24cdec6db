/*
 * Times one rich snapshot being encoded into a reused stream, and read back from a frame that
 * Write prepares before the runs.
 */
using BenchmarkDotNet.Attributes;
using Tavrin.Packet;

namespace Bench;

/// <summary>The sign-in snapshot of a rich player: 200 heroes, 2000 items, 500 pieces of equipment.</summary>
[MemoryDiagnoser, ShortRunJob]
public class SnapshotBench
{
    private readonly ENTER_DOMINION_RES _snapshot = Snapshots.Rich();
    private readonly ByteStream _stream = new();
    private byte[] _frame = [];

    [GlobalSetup]
    public void Write() => _frame = Frames.Write(_snapshot)!;

    [Benchmark]
    public int Encode()
    {
        // The stream outlives the call, so it is emptied first and Length covers one snapshot.
        _stream.Clear();
        _snapshot.Encode(_stream);
        return _stream.Length;
    }

    [Benchmark]
    public ENTER_DOMINION_RES Decode() => _frame.Read<ENTER_DOMINION_RES>();
}
