namespace Tavrin;

/// <summary>What each kind of step shows and waits for.</summary>
public sealed partial class Panel_Tutorial
{
    const string Gauge = "gageBg", Building = "imgBuilding";
    /// <summary>From the middle of the screen up to that of the part which a talk leaves free.</summary>
    const float AboveTalk = 150;
    /// <summary>What is to be touched shines out of the dark; a talk is about the town, and a window is to be read.</summary>
    const float Shade = 0.38f, ShadeInTalk = 0.2f, ShadeOverWindow = 0.2f;

    /// <summary>The talk box, and the new hero.</summary>
    [FromTemplate] Node[] _goContainer = null!;
    /// <summary>The speakers.</summary>
    [FromTemplate] Node[] _goImage = null!;
    [FromTemplate] UILabel _lblDescription = null!, _lblHero = null!;
    [FromTemplate] UITexture _texHero = null!;

    internal static bool IsGauge(DesignRow step) => step.Text("param_2") == Gauge;

    void HideGroups()
    {
        foreach (var n in _goContainer) n.Active = false;
        foreach (var n in _goImage) n.Active = false;
        _goBackground.Active = _goWatch.Active = _uiArrow.Active = _goPlace.Active = false;
    }

    void UpdateProc()
    {
        if (Step is not { } step) return;
        _goWaitBack.Active = false;
        _goBackground.Active = true;
        _goWatch.Active = false;
        _shouldUpdate = !SetUp(step);
        UIRect.Of(_goBackground)?.Alpha = Target == null ? ShadeInTalk : Target.GetInParents<UIWindowHead>() != null ? ShadeOverWindow : Shade;
        // Only what this step asks for can still hold the next one back.
        if (!_shouldUpdate) WaitNetworkKey = step.Long("param_3");
    }

    /// <returns>False while what it needs is not there; it is tried again on the next frame.</returns>
    bool SetUp(DesignRow step)
    {
        switch ((TYPE)step.Int("type"))
        {
            case TYPE.TYPE_DESCRIPTION:
                return Talk(step, 0);
            case TYPE.TYPE_TALK_SECOND_SPEAKER:
                return Talk(step, 1);
            case TYPE.TYPE_NEW_HERO:
                return Introduce(step.Int("param_1"));
            case TYPE.TYPE_CLICK_BUTTON:
                return PointAtWidget(step);
            case TYPE.TYPE_CLICK_BUTTON_TK:
                return PointAtBuilding(step);
            case TYPE.TYPE_CLICK_TRAINING_MONSTER:
                return PointAtMonster(step);
            case TYPE.TYPE_CLICK_RESOURCE:
                return PointAtSite(step);
            case TYPE.TYPE_WAIT_FOR_EQUIPMENT:
                return WaitForLoot(step);
            case TYPE.TYPE_FINISH:
                End();
                TavrinEventSystem.Handler.Broadcast(new TavrinEventSystem.ClickTip(true));
                return true;
            default:
                return false;
        }
    }

    /// <summary>A talk is about the town or the land: whatever was open is closed.</summary>
    bool Talk(DesignRow step, int speaker)
    {
        GameFieldManager.Instance?.DestoryPanelTile();
        if (PopUpManager.curPanel != null && Panel_Base._goPopupCur == null) PopUpManager.CloseAllPopUp();
        _lblDescription.Text = Game.Text(step.Text("param_1"));
        _goContainer[0].Active = _goImage[speaker].Active = true;
        ShowSubject(step);
        return true;
    }

    /// <summary>The building or plot that the talk leads to stands free above the speaker.</summary>
    void ShowSubject(DesignRow talk)
    {
        if (TutorialScript.After(talk) is not { } deed || deed.Text("param_2") != Building || Stage.World.MainCamera is not { } camera) return;
        if (FindInScene(deed) is not { } subject) return;
        var middle = new Vector2(Canvas.Width, Canvas.Height) / 2;
        Common.CameraMove(subject.Position + camera.ScreenToPlane(middle) - camera.ScreenToPlane(middle + new Vector2(0, AboveTalk)));
        if (IsBare(subject)) ShowPointer(subject);
    }

    Node? FindInScene(DesignRow step) =>
        Common.FindTransform(GameFieldManager.Instance?.Node ?? Stage.FindFirst<BaseDominionManager>()?.Node, step.Text("param_1"), step.Text("param_2"));

    bool Introduce(int hero)
    {
        _lblHero.Text = ScriptManager.GetHeroes(hero, 1, 1)?.Text("name") ?? "";
        _texHero.MainTexture = Common.GetHeroCutInTexture(hero);
        _goContainer[1].Active = true;
        GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_new_hero);
        return true;
    }

    Node? FindWidget(DesignRow step) => Common.FindTransform(Stage.UI.Root?.Node, step.Text("param_1"), step.Text("param_2"));

    /// <summary>Nothing is built there: there is nothing to finish.</summary>
    static bool IsIdle(Node? gauge) => gauge == null || gauge.Find("goNotWork") is { Active: true };

    bool PointAtWidget(DesignRow step)
    {
        var target = FindWidget(step);
        if (IsGauge(step) && (IsIdle(target) || target!.GetInParents<UITask>() is { } row && !row.GetFreeActiveSelf()))
        {
            Stage.Post(OnClickNext);
            return true;
        }
        // A screen that has only just come up has not looked yet what it can offer.
        if (target is not { ActiveInTree: true } || target.GetInParents<Panel_Base>() is { Started: false }) return false;
        var button = target.GetInChildren<UIButton>();
        // One that is switched off leads nowhere.
        if (button is { isEnabled: false }) return false;
        // The work that this button or the free finish begins or ends is told by a push.
        if (IsGauge(step) || step.Text("param_1") == "UIPopUpBuildOrUpgrade(Clone)" && step.Text("param_2") == "btnUpgrade") NetworkWait = true;
        // The talk has promised a free finish: the word must not stay behind the raised row.
        if (IsGauge(step) && target.GetInParents<UITask>()?.FreeButton is { } free) LetTouch(free.Node, free.Click);
        // A name below the button is raised with it.
        return PointAt(IsGauge(step) ? button?.Node ?? target : target, button?.Click);
    }

    /// <summary>The building offers the free finish too, as soon as its signs are back in the town.</summary>
    void LetTouchSign()
    {
        if (Stage.FindFirst<BaseDominionManager>()?.Node.FindDeep("btnTaskFree") is { ActiveInTree: true } sign && !CanTouch(sign))
            LetTouch(sign, sign.Get<UIButton>()?.Click);
    }

    bool PointAtBuilding(DesignRow step)
    {
        if (FindInScene(step) is not { ActiveInTree: true } target) return false;
        if (step.Text("param_2") == Building) Common.CameraMove(target.Position);
        PointAt(target, target.GetInChildren<TouchSprite>()?.Click ?? target.GetInChildren<UIButton>()?.Click);
        // A button of the ring around a building: that stays in the light, and its name before it.
        if (target.GetInParents<BuildingObject>() is { IsSelected: true } chosen) Light(chosen.mBuildingSprite.Node);
        foreach (var part in target.GetInParents<Panel_KingdomMenu>()?.NamePlate ?? []) Light(part);
        return true;
    }
}
