using Concentus;
using Concentus.Enums;

namespace Engine;

/// <summary>
/// A sound as stored: a small header and packets of 20 ms in the Opus coding, always at 48000 samples a second.
/// The same samples always give the same bytes.
/// </summary>
public sealed class SoundFile
{
    public const int Rate = 48000, PacketSamples = Rate / 50;
    private const uint Signature = 0x31535654; // "TVS1"

    private readonly ReadOnlyMemory<byte>[] _packets;

    private SoundFile(int channels, int samples, int skip, int? loopStart, ReadOnlyMemory<byte>[] packets) =>
        (Channels, Samples, Skip, LoopStart, _packets) = (channels, samples, skip, loopStart, packets);

    public int Channels { get; }
    /// <summary>Of each channel.</summary>
    public int Samples { get; }
    /// <summary>Where a looping sound begins again; none for its start.</summary>
    public int? LoopStart { get; }
    public float Length => (float)Samples / Rate;
    /// <summary>What the coding puts in front of the first sample.</summary>
    internal int Skip { get; }
    internal ReadOnlySpan<ReadOnlyMemory<byte>> Packets => _packets;

    /// <param name="samples">From -1 to 1; with two channels left and right take turns.</param>
    /// <param name="bitRate">Bits a second; 0 takes what suits the channels.</param>
    public static byte[] Write(ReadOnlySpan<float> samples, int channels, int? loopStart = null, int bitRate = 0)
    {
        if (channels is not (1 or 2)) throw new ArgumentOutOfRangeException(nameof(channels));
        OpusCodecFactory.AttemptToUseNativeLibrary = false;
        using var encoder = OpusCodecFactory.CreateEncoder(Rate, channels, OpusApplication.OPUS_APPLICATION_AUDIO);
        encoder.Bitrate = bitRate > 0 ? bitRate : channels * 56000;
        encoder.UseVBR = true;
        encoder.Complexity = 10;
        int length = samples.Length / channels, skip = encoder.Lookahead;
        int count = (length + skip + PacketSamples - 1) / PacketSamples;

        using var m = new MemoryStream();
        using var w = new BinaryWriter(m);
        w.Write(Signature);
        w.Write((byte)channels);
        w.Write(length);
        w.Write(skip);
        w.Write(loopStart ?? -1);
        w.Write(count);
        var frame = new float[PacketSamples * channels];
        var packet = new byte[4000];
        for (int i = 0; i < count; i++)
        {
            var rest = samples[Math.Min(samples.Length, i * frame.Length)..];
            Array.Clear(frame);
            rest[..Math.Min(rest.Length, frame.Length)].CopyTo(frame);
            int size = encoder.Encode(frame, PacketSamples, packet, packet.Length);
            w.Write((ushort)size);
            w.Write(packet, 0, size);
        }
        w.Flush();
        return m.ToArray();
    }

    public static SoundFile Read(ReadOnlyMemory<byte> data)
    {
        try
        {
            using var r = new BinaryReader(new MemoryStream(data.ToArray()));
            if (r.ReadUInt32() != Signature) throw new InvalidDataException("not a sound");
            int channels = r.ReadByte(), samples = r.ReadInt32(), skip = r.ReadInt32(), loop = r.ReadInt32(), count = r.ReadInt32();
            if (channels is not (1 or 2) || samples < 0 || skip < 0 || loop >= samples || count < 0
                || (long)count * PacketSamples < (long)samples + skip || count > data.Length / 2)
                throw new InvalidDataException("the sound's header is damaged");
            var packets = new ReadOnlyMemory<byte>[count];
            for (int i = 0; i < count; i++)
            {
                int size = r.ReadUInt16(), at = (int)r.BaseStream.Position;
                if (size > data.Length - at) throw new InvalidDataException("the sound is cut short");
                packets[i] = data.Slice(at, size);
                r.BaseStream.Position = at + size;
            }
            return new(channels, samples, skip, loop < 0 ? null : loop, packets);
        }
        catch (EndOfStreamException e) { throw new InvalidDataException("the sound is cut short", e); }
    }
}
