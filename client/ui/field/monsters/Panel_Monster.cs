namespace Tavrin;

/// <summary>A monster of the world map: how strong it is, what it may leave behind, and the research that lets heroes hunt its like.</summary>
public abstract class Panel_Monster : Panel_Field
{
    const int Items = 10, Pieces = 8;

    [FromTemplate] protected Panel_MonsterAttackInfo info = null!;
    [FromTemplate] UITable _tableDrops = null!;
    [FromTemplate] UILabel _goLocked = null!;
    [FromTemplate] Node btnResearch = null!;
    [FromTemplate] protected Node _btnAttack = null!;

    protected FIELD_OBJECT_INFO _fieldObject = new();

    protected bool _isLocked => DataManager.instance?.IsUnLockMonster(_fieldObject.level) != true;

    protected DesignRow? Monster => ScriptManager.GetFieldMonster(_fieldObject.object_code, _fieldObject.level);

    /// <summary>It stays in sight beside the next screen about it.</summary>
    protected Node? Beast => GameFieldManager.Instance?.GetFieldObject(_fieldObject.field_object_uid)?.Node;

    /// <summary>To be called right after the screen is made.</summary>
    public virtual void SetMonsterData(FIELD_OBJECT_INFO fieldObject) => _fieldObject = fieldObject;

    protected override void OnStart()
    {
        base.OnStart();
        Listen<UPDATE_FIELD_OBJECT_NOTI>(m =>
        {
            if (m.field_obejct is not { } now || now.field_object_uid != _fieldObject.field_object_uid) return;
            // Somebody was faster.
            if (now.state == (int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_WAIT_FOR_RESPAWN) OnClose();
            else if (now.object_code == _fieldObject.object_code) _fieldObject = now;
        });
    }

    protected override void OnRefresh()
    {
        base.OnRefresh();
        if (Monster is not { } row) return;
        info.SetMonsterInfo(row.Int("code"), _fieldObject.level, Game.Text(row.Text("name_code")), row.Int("hp") - _fieldObject.value, row.Int("hp"),
            row.Int("attack"), row.Int("defense"), DataManager.instance!.ToContinent(_fieldObject.location ?? new()));
        // What cannot be hunted yet is not attacked but learned about.
        _goLocked.Node.Active = btnResearch.Active = _isLocked;
        if (_isLocked) _goLocked.Text = Game.Text("monster_locked", Game.Text(Research?.Text("name_code") ?? ""));
        _btnAttack.Active = !_isLocked;
        _tableDrops.Show("UIInventoryMonster", Drops(row), static code => code, static (UIInventory cell, int code) => cell.SetInventory(code, 0, null, 0));
    }

    static List<int> Drops(DesignRow row) =>
    [
        .. Enumerable.Range(1, Items).TakeWhile(n => row.Int("item_", n) != 0).Where(n => row.Int("max_", n) != 0).Select(n => row.Int("item_", n)),
        .. Enumerable.Range(1, Pieces).Select(n => row.Int("equipment_", n)).TakeWhile(static code => code != 0),
    ];

    /// <summary>What lets heroes hunt monsters of its level.</summary>
    DesignRow? Research => _fieldObject.level is >= 2 and <= 5 and var level ? ScriptManager.SearchResearch(AbilityCode.MonsterLevel2Unlock + level - 2) : null;

    /// <summary>Offers the way to the research that is missing.</summary>
    public void OnClickResearch() => ShowMessage(Common.Notice, Game.Text("1505"), Panel_MessageDialog.MessageType.YESNO, () =>
    {
        var academy = PopUpManager.CreatePopUp<Panel_Academy>("Panel_Academy", true, 1);
        if (Research is { } research) academy?.DirectConnnectSkill(research);
    });
}
