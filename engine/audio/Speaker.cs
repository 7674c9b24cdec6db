using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The machine's sound output. Without a device nothing is heard, and nothing else changes.</summary>
public sealed unsafe class Speaker : IDisposable
{
    private SDL_AudioDeviceID _device;
    private float _loudness = 1;

    public bool IsOpen => _device != 0;
    /// <summary>Grows with every device, as what played on the one before is to be heard on the next.</summary>
    internal int Devices { get; private set; }
    /// <summary>Nobody listens now: everything fades away until that changes.</summary>
    public bool Muted { get; set; }

    public void Open()
    {
        if (IsOpen) return;
        QuietenSystem();
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) _device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        if (!IsOpen)
        {
            Log.Once("No sound device was found; the game is silent until there is one.");
            return;
        }
        Devices++;
        // Headphones plugged in while nobody listens are no reason to begin.
        SDL_SetAudioDeviceGain(_device, _loudness);
    }

    /// <summary>Once a frame.</summary>
    internal void Frame(float seconds)
    {
        float wanted = Muted ? 0 : 1;
        if (!IsOpen || _loudness == wanted) return;
        _loudness += Math.Clamp(wanted - _loudness, -seconds * 2, seconds * 2);
        SDL_SetAudioDeviceGain(_device, _loudness);
    }

    /// <summary>A device was unplugged. When it was the last one, the next is waited for.</summary>
    internal void Lose(SDL_AudioDeviceID device)
    {
        if (device == _device) Dispose();
    }

    /// <summary>A Linux without a sound card would tell so in ten lines of its own.</summary>
    private static void QuietenSystem()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libasound.so.2", out nint library)) return;
        if (!NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out nint set)) return;
        ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)set)(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore() { }

    internal Voice? Play(SoundFile file) => IsOpen ? new Voice(_device, file) : null;

    public void Dispose()
    {
        if (!IsOpen) return;
        SDL_CloseAudioDevice(_device);
        _device = default;
    }
}

/// <summary>One sound being heard. It is decoded half a second ahead.</summary>
internal sealed unsafe class Voice : IDisposable
{
    private readonly SDL_AudioStream* _stream;
    private readonly SoundReader _reader;
    private readonly float[] _piece;
    private bool _ended;

    public Voice(SDL_AudioDeviceID device, SoundFile file)
    {
        _reader = new(file);
        _piece = new float[SoundFile.PacketSamples * file.Channels];
        var spec = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = file.Channels, freq = SoundFile.Rate };
        _stream = SDL_CreateAudioStream(&spec, null);
        if (_stream != null) SDL_BindAudioStream(device, _stream);
    }

    /// <summary>Everything has been heard.</summary>
    public bool Silent => _stream == null || _ended && SDL_GetAudioStreamAvailable(_stream) <= 0;

    /// <summary>Once a frame: hands on what the device will soon need.</summary>
    public void Feed(bool loops, float volume, float pitch)
    {
        if (_stream == null) return;
        SDL_SetAudioStreamGain(_stream, volume);
        SDL_SetAudioStreamFrequencyRatio(_stream, Math.Clamp(pitch, 0.01f, 100));
        _reader.Loops = loops;
        int ahead = (int)(SoundFile.Rate / 2 * MathF.Max(1, pitch)) * (_piece.Length / SoundFile.PacketSamples) * sizeof(float);
        while (!_ended && SDL_GetAudioStreamQueued(_stream) < ahead)
        {
            int n = _reader.Read(_piece);
            fixed (float* p = _piece) SDL_PutAudioStreamData(_stream, (nint)p, n * sizeof(float));
            if (n == _piece.Length) continue;
            _ended = true;
            SDL_FlushAudioStream(_stream);
        }
    }

    public void Dispose()
    {
        if (_stream != null) SDL_DestroyAudioStream(_stream);
    }
}
