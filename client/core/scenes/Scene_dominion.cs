namespace Tavrin;

/// <summary>The player's own castle, or the one he looks into.</summary>
public sealed class Scene_dominion : GameScene
{
    /// <summary>Seconds in which nothing else is done than to show the town.</summary>
    const float FirstLook = 2;

    protected override GameSoundManager.GameMusic Music => GameSoundManager.GameMusic.bgm_main;

    protected override void OnStart()
    {
        base.OnStart();
        DataManager.instance?.InitResearchPool();
        StartRoutine(coPrepareMap());
    }

    /// <summary>The map can open in one frame: its templates are worked out one a frame.</summary>
    IEnumerator<Wait> coPrepareMap()
    {
        yield return Wait.Seconds(FirstLook);
        Stage.Assets.GivesBack = true;
        foreach (string name in DataManager.FieldObjects.Select(static one => one.Name).Prepend("Field").Append("Panel_Compass").Append("Panel_Area"))
            if (Stage.Templates.Prepare(name)) yield return Wait.Frame;
    }

    // The alarm fades out while the town's own music fades in.
    protected override void EndAlarm() => GameSoundManager.Instance.PlayMusic(Music);
}
