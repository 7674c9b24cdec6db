namespace Tavrin;

/// <summary>What is told of a monster, and what it may leave behind.</summary>
public sealed class Panel_MonsterInfo : Panel_Monster
{
    const int Stories = 3;

    [FromTemplate] UILabel _lblDesc = null!;
    [FromTemplate] Node btnAttack = null!;

    public override void SetMonsterData(FIELD_OBJECT_INFO fieldObject)
    {
        base.SetMonsterData(fieldObject);
        _lblDesc.Text = Game.Text(Monster?.Text("desc_", Stage.Random.Next(1, Stories + 1)) ?? "");
    }

    protected override void OnRefresh()
    {
        base.OnRefresh();
        btnAttack.Active = !GameFieldManager.IsAbroad(_fieldObject);
    }

    public void OnClickAttack()
    {
        if (_isLocked) TellLocked();
        else PopUpManager.CreatePopUp<Panel_MonsterAttack>("Panel_MonsterAttack", true, 2)?.SetMonsterData(_fieldObject);
    }
}
