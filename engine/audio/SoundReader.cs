/*
 * Turns a sound's packets into interleaved floats on demand. Read copies from the one packet
 * decoded into _frame and calls Decode when that is used up; at the last sample it ends or, when
 * looping, lets Seek go back. Decoder and positions last between calls, so reading goes on where
 * it stopped.
 */
using Concentus;

namespace Engine;

/// <summary>Decodes a sound piece by piece as it is played, over and over when it loops.</summary>
public sealed class SoundReader
{
    /// <summary>The coding needs this many packets before a place to sound right there.</summary>
    private const int RunUp = 4;

    private readonly SoundFile _file;
    private readonly float[] _frame;
    private IOpusDecoder _decoder = null!;
    /// <summary>
    /// _at counts samples of each channel; _drop, _from and _ready count single floats, twice as
    /// many in stereo.
    /// </summary>
    private int _packet, _drop, _at, _from, _ready;

    public SoundReader(SoundFile file)
    {
        _file = file;
        _frame = new float[SoundFile.PacketSamples * file.Channels];
        Seek(0);
    }

    public bool Loops { get; set; }

    /// <summary>Fills the span with samples; fewer than asked for means the end.</summary>
    public int Read(Span<float> samples)
    {
        int done = 0;
        while (done < samples.Length)
        {
            if (_at == _file.Samples)
            {
                if (!Loops || _file.Samples == 0) break;
                Seek(_file.LoopStart ?? 0);
            }
            if (_from == _ready && !Decode()) break;
            // The last bound leaves out the final packet's padding, so _at lands exactly on
            // Samples, as the test above needs.
            int n = Math.Min(samples.Length - done, Math.Min(_ready - _from, (_file.Samples - _at) * _file.Channels));
            _frame.AsSpan(_from, n).CopyTo(samples[done..]);
            _from += n;
            done += n;
            _at += n / _file.Channels;
        }
        return done;
    }

    private void Seek(int sample)
    {
        OpusCodecFactory.AttemptToUseNativeLibrary = false;
        _decoder = OpusCodecFactory.CreateDecoder(SoundFile.Rate, _file.Channels);
        int place = sample + _file.Skip;
        _packet = Math.Max(0, place / SoundFile.PacketSamples - RunUp);
        // Sample 48000 with a skip of 312 lies in packet 50: decoding starts at 46 and drops 48312
        // - 44160 = 4152 samples a channel.
        _drop = (place - _packet * SoundFile.PacketSamples) * _file.Channels;
        _at = sample;
        _from = _ready = 0;
    }

    private bool Decode()
    {
        do
        {
            if (_packet == _file.Packets.Length) return false;
            try { _ready = _decoder.Decode(_file.Packets[_packet++].Span, _frame, SoundFile.PacketSamples) * _file.Channels; }
            catch (OpusException e)
            {
                Log.Once($"a sound is damaged: {e.Message}");
                return false;
            }
            // A packet wholly within the drop leaves _from at _ready, so the next is decoded.
            _from = Math.Min(_drop, _ready);
            _drop -= _from;
        }
        while (_from == _ready);
        return true;
    }
}
