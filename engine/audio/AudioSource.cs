namespace Engine;

/// <summary>Plays a sound; ends with its object. Lengths and <see cref="IsPlaying"/> hold without a sound device too.</summary>
public sealed class AudioSource : Component
{
    private Voice? _voice;
    private double _left;
    private int _device;

    /// <summary>None plays silence.</summary>
    public SoundFile? Clip { get; set; }
    public bool Loop { get; set; }
    /// <summary>0 to 1; heard at once.</summary>
    public float Volume { get; set; } = 1;
    public float Pitch { get; set; } = 1;
    /// <summary>Seconds of the clip, 0 without one.</summary>
    public float Length => Clip?.Length ?? 0;
    public bool IsPlaying { get; private set; }

    /// <summary>From the start, also while it is playing.</summary>
    public void Play()
    {
        Stop();
        if (Clip == null || !Node.ActiveInTree) return;
        IsPlaying = true;
        _left = Length;
        Sound();
    }

    public void Stop()
    {
        IsPlaying = false;
        _voice?.Dispose();
        _voice = null;
    }

    private void Sound()
    {
        (_voice, _device) = (Stage.Speaker.Play(Clip!), Stage.Speaker.Devices);
        Feed();
    }

    private void Feed() => _voice?.Feed(Loop, Math.Clamp(Volume, 0, 1), Pitch);

    protected override void OnFrame()
    {
        Feed();
        if (IsPlaying && Loop && _device != Stage.Speaker.Devices)
        {
            _voice?.Dispose();
            Sound();
        }
        if (IsPlaying && !Loop && (_left -= Stage.Clock.RealDelta * Pitch) <= 0) IsPlaying = false;
        // The device is a little late; the last sound is still heard out.
        if (!IsPlaying && _voice is { Silent: true }) Stop();
    }

    protected override void OnDisable() => Stop();
    protected override void OnDestroy() => Stop();
}
