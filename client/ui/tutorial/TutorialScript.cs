namespace Tavrin;

/// <summary>
/// The order of the steps. A talk and what the player does after it belong together: such a section is passed over as a whole
/// when what it builds stands already.
/// </summary>
public static class TutorialScript
{
    const string Plot = "bd_";

    static Panel_Tutorial.TYPE TypeOf(DesignRow step) => (Panel_Tutorial.TYPE)step.Int("type");

    static bool IsTalk(DesignRow step) =>
        TypeOf(step) is Panel_Tutorial.TYPE.TYPE_DESCRIPTION or Panel_Tutorial.TYPE.TYPE_TALK_SECOND_SPEAKER or Panel_Tutorial.TYPE.TYPE_FINISH;

    /// <summary>Talks begin a section.</summary>
    public static bool IsSection(int code) => ScriptManager.GetTutorial(code) is { } step && IsTalk(step);

    public static DesignRow? After(DesignRow step) => ScriptManager.GetTutorial(step.Int("next"));

    /// <summary>Whether it can be played in this scene; the end can in any.</summary>
    public static bool IsHere(DesignRow step) => TypeOf(step) == Panel_Tutorial.TYPE.TYPE_FINISH || GameScenes.IsIn(step.Text("scene"));

    /// <summary>The step itself, or the first one after it that can be played.</summary>
    public static int FirstPlayable(int code)
    {
        var step = ScriptManager.GetTutorial(code);
        while (step != null && IsTalk(step) && IsDone(step))
            step = NextTalk(step);
        return (step != null && IsTalk(step) ? FinishOfWork(step) ?? step : step)?.Int("code") ?? 0;
    }

    /// <summary>While what a section builds is going up, only its free finish is left to do; else none.</summary>
    static DesignRow? FinishOfWork(DesignRow talk)
    {
        var step = After(talk);
        if (DataManager.instance?.GetTaskType(TASK_TYPE.TASK_TYPE_BUILD) is not { } work || step?.Text("param_1") != $"{Plot}{work.task_slot}") return null;
        while (step != null && !IsTalk(step) && !Panel_Tutorial.IsGauge(step)) step = After(step);
        return step != null && !IsTalk(step) ? step : null;
    }

    /// <summary>The step itself, or in another scene the one that leads to its own.</summary>
    public static int WayTo(int code)
    {
        if (ScriptManager.GetTutorial(code) is not { } step || IsHere(step)) return code;
        return Before(code).LastOrDefault(IsHere)?.Int("code") ?? code;
    }

    static IEnumerable<DesignRow> Before(int code) =>
        (ScriptManager.instance?.mData[TableNames.Tutorial].Rows ?? []).TakeWhile(step => step.Int("code") != code);

    static DesignRow? NextTalk(DesignRow step)
    {
        var next = After(step);
        while (next != null && !IsTalk(next)) next = After(next);
        return next;
    }

    /// <summary>The code of the talk that follows on a step's section; 0 when there is none.</summary>
    public static int NextSection(DesignRow step) => NextTalk(step)?.Int("code") ?? 0;

    /// <summary>Whoever left in the middle begins again, but does nothing twice: some of it could not be done again yet.</summary>
    static bool IsDone(DesignRow talk)
    {
        if (DataManager.instance is not { } me || After(talk) is not { } deed || After(deed) is not { } choice) return false;
        // It only leads to another scene.
        if (choice.Text("scene") != deed.Text("scene")) return GameScenes.IsIn(choice.Text("scene"));
        if (TypeOf(deed) == Panel_Tutorial.TYPE.TYPE_CLICK_TRAINING_MONSTER) return HasLoot(deed);
        if (!deed.Text("param_1").StartsWith(Plot, StringComparison.Ordinal)) return false;
        uint level = me.mMyBuildings?.Find(b => $"{Plot}{b.position_code}" == deed.Text("param_1"))?.level ?? 0;
        return choice.Text("param_2") switch
        {
            "btnUpgrade" => level > 1,
            "btnSelect" => level > 0,
            "btnTrain" => me.mMyTroopsAll?.Count > 0 || me.GetTrainingTroopTaskInfo() != null,
            _ => false,
        };
    }

    /// <summary>Whether the player owns what a hunt is for.</summary>
    /// <param name="step">Any of that hunt.</param>
    public static bool HasLoot(DesignRow? step)
    {
        while (step != null && TypeOf(step) != Panel_Tutorial.TYPE.TYPE_WAIT_FOR_EQUIPMENT) step = After(step);
        return step != null && DataManager.instance?.GetEquipmentAmount(step.Int("param_1")) > 0;
    }

    /// <summary>The first thing the player does in the section of a step.</summary>
    public static int FirstDeed(int code) => IsSection(code) ? code : Before(code).LastOrDefault(IsTalk)?.Int("next") ?? code;

    /// <summary>Where to go on when nobody knows whether a step was done.</summary>
    public static int Again(int code)
    {
        if (IsSection(code) || Before(code).LastOrDefault(IsTalk)?.Int("code") is not { } talk) return code;
        return FirstPlayable(talk) is var next && next == talk ? FirstDeed(code) : next;
    }
}
