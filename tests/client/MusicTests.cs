/*
 * Counts the audio sources in a stage to see what is heard when music or effects start in quick
 * succession.
 */
using Tavrin;
using Tests.Journeys;
using Tests.Ui;

namespace Tests.Client;

[Collection(Journey.OneAtATime)]
public class MusicTests
{
    /// <summary>The alarm may come and go while the music of the scene still swells.</summary>
    [Fact]
    public void Of_tracks_that_follow_fast_only_the_last_is_heard()
    {
        using var desk = new Desk();
        var sound = GameSoundManager.Instance;
        foreach (var track in (GameSoundManager.GameMusic[])[GameSoundManager.GameMusic.bgm_main, GameSoundManager.GameMusic.bgm_alram,
            GameSoundManager.GameMusic.bgm_field])
        {
            sound.PlayMusic(track);
            desk.Step(25);
        }
        // The tracks start 25 steps apart; this long wait lets the changes between them end, after
        // which one source is left.
        desk.Step(500);
        Assert.True(Assert.Single(desk.Stage.FindAll<AudioSource>()).Volume > 0);
    }

    [Fact]
    public void What_sounds_alike_at_the_same_moment_is_heard_once()
    {
        using var desk = new Desk();
        // A second of silence is long enough for the first source to be there still ten steps
        // later, when the second is counted.
        desk.Stage.Assets.Add("resources",
            Bundle.Open(Bundle.Write([(AssetKind.Sound, "sounds/EFFECT/effect_click", SoundFile.Write(new float[SoundFile.Rate], 1))])));
        int Play()
        {
            for (int i = 0; i < 3; i++) Assert.InRange(GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_click), 0.1f, 5);
            return desk.Stage.FindAll<AudioSource>().Count;
        }
        Assert.Equal(1, Play());
        desk.Step(10);
        Assert.Equal(2, Play());
    }
}
