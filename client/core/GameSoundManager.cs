namespace Tavrin;

/// <summary>Music, one track at a time with fades between them, and sound effects that clear themselves away.</summary>
public sealed partial class GameSoundManager : Component
{
    const float FadePerSecond = 0.25f, Percent = 0.01f;
    /// <summary>What begins so close together is heard as one sound that is too loud.</summary>
    const double Together = 0.06;
    const string MusicEffect = "MusicEffect", SoundEffect = "SoundEffect";

    static GameSoundManager? _instance;

    readonly Dictionary<string, SoundFile> mAudioData = [];
    readonly Dictionary<GameSound, double> mBegun = [];
    GameMusic last_musicid;
    Node? mCurrentMusic;

    public static GameSoundManager Instance => Singletons.Keep(ref _instance);

    static float MusicVolume => Common.instance.BGM * Percent;
    static float EffectVolume => Common.instance.EFFECT * Percent;

    /// <summary>Fades from the music playing to another track.</summary>
    public void PlayMusic(GameMusic musicid, float volumeRate = 1)
    {
        StopMusic();
        if (musicid != GameMusic.None) Begin(musicid, volumeRate);
    }

    /// <summary>The same, but leaves a track alone that is already playing.</summary>
    public void PlayMusicExist(GameMusic musicid, float volumeRate = 1)
    {
        if (musicid == GameMusic.None || musicid == last_musicid) return;
        mCurrentMusic.OrNone()?.DestroyNow();
        Begin(musicid, volumeRate);
    }

    /// <summary>Plays a track of its own that ends with its parent.</summary>
    public void PlayMusic2(GameMusic musicid, float volumeRate, Node parent)
    {
        if (musicid == GameMusic.None) return;
        var source = AddTrack(musicid, parent);
        source.Volume = MusicVolume * volumeRate;
        source.Play();
    }

    public void StopMusic()
    {
        if (mCurrentMusic.OrNone() is { } playing) StartRoutine(coFadeOut(playing));
        last_musicid = GameMusic.None;
        mCurrentMusic = null;
    }

    void Begin(GameMusic musicid, float volumeRate)
    {
        var source = AddTrack(musicid, Node);
        mCurrentMusic = source.Node;
        source.Volume = 0;
        source.Play();
        StartRoutine(coFadeIn(source, volumeRate));
    }

    AudioSource AddTrack(GameMusic musicid, Node parent)
    {
        var n = parent.AddChild(MusicEffect);
        n.Tag = MusicEffect;
        var source = n.Add<AudioSource>();
        source.Loop = true;
        source.Clip = Clip(NameOf(musicid));
        if (source.Clip == null) Log.Error($"Music id {musicid} is null");
        last_musicid = musicid;
        return source;
    }

    // The target is asked for on every frame: music switched off meanwhile stays off. Music that another track replaces fades out.
    IEnumerator<Wait> coFadeIn(AudioSource source, float rate)
    {
        while (source.Alive() && source.Node == mCurrentMusic && source.Volume < MusicVolume * rate)
        {
            source.Volume = Math.Min(source.Volume + FadePerSecond * Stage.Clock.Delta, MusicVolume * rate);
            yield return Wait.Frame;
        }
    }

    IEnumerator<Wait> coFadeOut(Node music)
    {
        while (music.Alive() && music.Get<AudioSource>() is { } source)
        {
            source.Volume -= FadePerSecond * Stage.Clock.Delta;
            if (source.Volume <= 0) music.DestroyNow();
            yield return Wait.Frame;
        }
    }

    /// <summary>Plays a sound once, however many things that sound so happen at the same moment.</summary>
    /// <returns>The length of the sound in seconds; 0 when there is none.</returns>
    public float PlaySFX(GameSound soundid, float pitch = 1, float add_volume_ratio = 0, bool isAudioSelfDestory = true)
    {
        if (Clip(NameOf(soundid)) is not { } clip)
        {
            Log.Once($"{soundid} is not");
            return 0;
        }
        double now = Stage.Clock.RealTime;
        if (mBegun.TryGetValue(soundid, out double begun) && now - begun < Together) return clip.Length;
        mBegun[soundid] = now;
        var n = Node.AddChild(SoundEffect);
        n.Tag = SoundEffect;
        var source = n.Add<AudioSource>();
        (source.Clip, source.Volume, source.Pitch) = (clip, EffectVolume * (1 + add_volume_ratio), pitch);
        source.Play();
        if (isAudioSelfDestory) n.Add<AudioSelfDestory>();
        return source.Length;
    }

    public void ChangeMusicVolume() => SetVolume(MusicEffect, MusicVolume);
    public void ChangeEffectVolume() => SetVolume(SoundEffect, EffectVolume);

    void SetVolume(string tag, float volume)
    {
        foreach (var n in Stage.FindAllTagged(tag)) if (n.Get<AudioSource>() is { } source) source.Volume = volume;
    }

    /// <summary>Built-in sounds have a path, the others lie in the sound bundle. What was missing before the bundles opened is asked for again.</summary>
    SoundFile? Clip(string name)
    {
        if (mAudioData.TryGetValue(name, out var known)) return known;
        var clip = name.Contains('/') ? Stage.Assets.Sound(name, "resources") : GameManagerContainer.Instance.ResourceManager.LoadAudioClip(name);
        if (clip != null) mAudioData[name] = clip;
        return clip;
    }
}

/// <summary>Clears a sound's object away when it has been heard.</summary>
public sealed class AudioSelfDestory : Component
{
    AudioSource? obj;

    protected override void OnStart() => obj = Node.Get<AudioSource>();

    protected override void OnFrame()
    {
        if (obj is { IsPlaying: false }) Node.DestroyNow();
    }
}
