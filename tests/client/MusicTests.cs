using Engine;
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
        foreach (var track in (GameSoundManager.GameMusic[])[GameSoundManager.GameMusic.bgm_main, GameSoundManager.GameMusic.bgm_alram, GameSoundManager.GameMusic.bgm_field])
        {
            sound.PlayMusic(track);
            desk.Step(25);
        }
        desk.Step(500);
        Assert.True(Assert.Single(desk.Stage.FindAll<AudioSource>()).Volume > 0);
    }
}
