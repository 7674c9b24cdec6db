namespace Tavrin;

/// <summary>The steps beyond the walls: the first hunt, its loot, and the first gathering.</summary>
public sealed partial class Panel_Tutorial
{
    const float NewsTime = 3;

    /// <summary>Covers the screen while the player only has to watch, and says what for.</summary>
    [FromTemplate] Node _goWatch = null!;
    [FromTemplate] UILabel _lblWatch = null!;

    /// <summary>Takes the touches of what stands on the map: the map itself hears none through the shade.</summary>
    Node? touched;

    /// <summary>Somebody else may have taken the site, or a window has closed with it.</summary>
    bool HasLostTarget => GameFieldManager.Instance != null && mTouchableObject.Count > 0 && (!Target.Alive() || !Target!.ActiveInTree
        || Target.Get<FieldKingdomObject>()?.FieldTile.state == (int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_OCCUPIED);

    bool PointAtMonster(DesignRow step)
    {
        if (TutorialScript.HasLoot(step) || Me is not { mMyParty.Count: > 0 } me) return PassOver(step);
        return me.isHeroInDominion ? PointAt(GameFieldManager.GetMyTrainingMonster()) : Watch(Game.Text("tutorial_watch"));
    }

    bool WaitForLoot(DesignRow step)
    {
        if (TutorialScript.HasLoot(step))
        {
            Stage.Post(OnClickNext);
            return true;
        }
        _goBackground.Active = false;
        return Me is { isHeroInDominion: false } && Watch(Game.Text("tutorial_watch"));
    }

    bool PointAtSite(DesignRow step)
    {
        if (Me is not { } me || me.mMyMarchTasks.Values.Any(static m => m.march_type == (int)MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES)) return PassOver(step);
        if (me.mMyTroopsInDominion?.Values.Any(static t => t.amount > 0) == true) return PointAt(GameFieldManager.SearchNearByResource());
        // News of the troops comes after that of their training.
        if (me.GetTrainingTroopTaskInfo() is not { } training) return waited > NewsTime && PassOver(step);
        return Watch(Game.Text("tutorial_troops", Common.ConvertSecToTimeString(training.SecondsLeft())));
    }

    /// <summary>Nobody is there who could do it, or it is done.</summary>
    bool PassOver(DesignRow step)
    {
        Stage.Post(() => GiveUp(step));
        return true;
    }

    /// <returns>False: the step goes on when what the player watches has happened.</returns>
    bool Watch(string what)
    {
        _goBackground.Active = false;
        _goWatch.Active = true;
        _lblWatch.Text = what;
        return false;
    }

    bool PointAt(FieldKingdomObject? thing)
    {
        if (thing?.FieldTile.location is not { } place || GameFieldManager.Instance is not { } map) return false;
        map.CenterTile(place.tile_x, place.tile_y);
        thing.SetActive(true);
        touched = thing.Node.AddChild("touch");
        var touch = touched.Add<TouchSprite>();
        touch.Included.Add(thing.Node);
        touch.Click.Add(() => map.SendClickFieldObjectReq(place));
        return PointAt(thing.Node, null);
    }
}
