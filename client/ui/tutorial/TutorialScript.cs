namespace Tavrin;

/// <summary>
/// The order of the steps. A talk and what the player does after it belong together: such a section is passed over as a whole
/// when what it builds stands already.
/// </summary>
public static class TutorialScript
{
    const string Plot = "bd_";

    static Panel_Tutorial.TYPE TypeOf(DesignRow step) => (Panel_Tutorial.TYPE)step.Int("type");

    static bool IsTalk(DesignRow step) => TypeOf(step) is Panel_Tutorial.TYPE.TYPE_DESCRIPTION or Panel_Tutorial.TYPE.TYPE_TALK_SECOND_SPEAKER or Panel_Tutorial.TYPE.TYPE_FINISH;

    /// <summary>Talks begin a section.</summary>
    public static bool IsSection(int code) => ScriptManager.GetTutorial(code) is { } step && IsTalk(step);

    static DesignRow? After(DesignRow step) => ScriptManager.GetTutorial(step.Int("next"));

    /// <summary>The step itself, or the first one after it that can be played.</summary>
    public static int FirstPlayable(int code)
    {
        var step = ScriptManager.GetTutorial(code);
        while (step != null && IsTalk(step) && IsBuilt(step))
            step = NextTalk(step);
        return step?.Int("code") ?? 0;
    }

    static DesignRow? NextTalk(DesignRow step)
    {
        var next = After(step);
        while (next != null && !IsTalk(next)) next = After(next);
        return next;
    }

    /// <summary>The code of the talk that follows on a step's section; 0 when there is none.</summary>
    public static int NextSection(DesignRow step) => NextTalk(step)?.Int("code") ?? 0;

    /// <summary>Whoever left in the middle begins again, but builds nothing twice: some of it could not be built further yet.</summary>
    static bool IsBuilt(DesignRow talk)
    {
        if (After(talk) is not { } plot || !plot.Text("param_1").StartsWith(Plot, StringComparison.Ordinal) || After(plot) is not { } choice) return false;
        uint level = DataManager.instance?.mMyBuildings?.Find(b => $"{Plot}{b.position_code}" == plot.Text("param_1"))?.level ?? 0;
        return choice.Text("param_2") switch { "btnUpgrade" => level > 1, "btnSelect" => level > 0, _ => false };
    }

    /// <summary>The first thing the player does in the section of a step.</summary>
    public static int FirstDeed(int code)
    {
        int first = code;
        foreach (var step in ScriptManager.instance?.mData[Tables.Tutorial].Rows ?? [])
        {
            if (step.Int("code") == code) return IsTalk(step) ? code : first;
            if (IsTalk(step)) first = step.Int("next");
        }
        return code;
    }
}
