/*
 * Adds a story to what Panel_Monster draws and leads on to the attack screen for the same monster.
 */
namespace Tavrin;

/// <summary>What is told of a monster, and what it may leave behind.</summary>
public sealed class Panel_MonsterInfo : Panel_Monster
{
    const int Stories = 3;

    [FromTemplate] UILabel _lblDesc = null!;

    public override void SetMonsterData(FIELD_OBJECT_INFO fieldObject)
    {
        base.SetMonsterData(fieldObject);
        // Next leaves out its upper bound, so the + 1 gives stories 1 to 3. Choosing here, not in
        // OnRefresh, keeps the story from changing at each refresh.
        _lblDesc.Text = Game.Text(Monster?.Text("desc_", Stage.Random.Next(1, Stories + 1)) ?? "");
    }

    protected override void OnRefresh()
    {
        base.OnRefresh();
        // Must follow the base call, which sets the button by the lock alone.
        if (GameFieldManager.IsAbroad(_fieldObject)) _btnAttack.Active = false;
    }

    public void OnClickAttack() =>
        PopUpManager.CreatePopUp<Panel_MonsterAttack>("Panel_MonsterAttack", true, 2, Beast)?.SetMonsterData(_fieldObject);
}
