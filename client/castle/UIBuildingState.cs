/*
 * Shows icons over a building according to the building code and the player's state in
 * DataManager. OnRefresh leads from the code to the matching Refresh method, and OnClick leads
 * from the same code to an action, mostly on the BuildingObject of the parent node. SetData has to
 * come first, since the code picks the branch in both.
 */
namespace Tavrin;

/// <summary>A bubble over a building: something waits there, and a touch goes straight to it.</summary>
public sealed class UIBuildingState : Component
{
    [FromTemplate]
    Node _goDepositCompleted = null!, _goWallDamaged = null!, _goHavePrisoner = null!, _goHaveHeroSetting = null!,
        _goCaptured = null!, _goHaveSlave = null!,
        _goHaveTicket = null!, _goHaveWounded = null!, _goHaveTimeGift = null!, _goHaveJulyGift = null!, _goHaveAllHelp = null!;

    int _buildingCode;

    static DataManager Me => DataManager.instance!;

    public void SetData(int buildingCode) => _buildingCode = buildingCode;

    protected override void OnRefresh()
    {
        // A code without a case leaves the icons as they are. The bank's icon depends on no state
        // here, so whoever puts up the bubble decides when it is wanted.
        switch (_buildingCode)
        {
            case BuildingCode.Bank: _goDepositCompleted.Active = true; break;
            case BuildingCode.HallOfHeroes: RefreshHallOfHeroes(); break;
            case BuildingCode.HallOfGuild: RefreshHallOfGuild(); break;
            case BuildingCode.Prison: RefreshPrison(); break;
            case BuildingCode.LaborCamp: RefreshLaborCamp(); break;
            case BuildingCode.Statue: RefreshStatue(); break;
            case BuildingCode.Wall: RefreshWall(); break;
            case BuildingCode.Hospital: RefreshHospital(); break;
        }
    }

    public void RefreshHallOfHeroes()
    {
        _goCaptured.Active = Me.mMyHeroes.Exists(static h => h.state == (int)HERO_STATE.HERO_STATE_PRISONER);
        // A captured hero takes precedence, so the two icons are never set active together.
        _goHaveHeroSetting.Active = !_goCaptured.Active && BuildingObject.HasIdleHero(Me);
    }

    public void RefreshHallOfGuild() => _goHaveAllHelp.Active = Me.mMyGuild.guild_uid != 0 && Me.mNumGuildInfo.num[0] > 0;

    public void RefreshPrison() => _goHavePrisoner.Active = Me.mNumPrisoners > 0;
    public void RefreshLaborCamp() => _goHaveSlave.Active = Me.mNumSlaves > 0;
    /// <summary>
    /// Damage of 1 still shows nothing; 2 is the first that does.
    /// </summary>
    public void RefreshWall() => _goWallDamaged.Active = Me.mWallDamage > 1;
    public void RefreshHospital() => _goHaveWounded.Active = Me.mHaveWounded && Me.GetHealingTaskType() == null;

    /// <summary>One gift at a time, the one that ends soonest first.</summary>
    public void RefreshStatue()
    {
        _goHaveJulyGift.Active = IsJulyGiftDue;
        if (IsJulyGiftDue) return;
        _goHaveTimeGift.Active = IsCastleGiftDue;
        if (IsCastleGiftDue) return;
        // Reached only when neither gift is due; one relation with a ticket is enough.
        _goHaveTicket.Active = Me.mRelations.Values.Any(static r => r.collect_ticket > 0);
    }

    /// <summary>
    /// Missing info or a uid of 0 means no gift. The end is exclusive: with expiry at 100 it is due
    /// at 99 but not at 100.
    /// </summary>
    public static bool IsJulyGiftDue => Me.mJulyGiftInfo is { july_gift_uid: not 0 } gift && Me.GetDBTimestamp() < (ulong)gift.expire_datetime;
    public static bool IsCastleGiftDue => (ulong)Me.mNextDominionGiftInfo.next_gift_datetime < Me.GetDBTimestamp();

    /// <summary>Takes the gift that is due; false when none is.</summary>
    public static bool ClaimGift()
    {
        // Same order as in RefreshStatue, so that a touch takes the gift that has precedence
        // there.
        if (IsJulyGiftDue) Network.instance?.SendOnce(new CLAIM_JULY_GIFT_REQ());
        else if (IsCastleGiftDue) Network.instance?.SendOnce(new CLAIM_DOMINION_GIFT_REQ());
        else return false;
        // Tells that a gift was due, not that the request went out: without a network instance
        // nothing is sent.
        return true;
    }

    public static void HelpAll() => Network.instance?.SendOnce(new HELP_ALL_REQ());

    public void OnClick()
    {
        if (Node.Parent?.Get<BuildingObject>() is not { } building) return;
        switch (_buildingCode)
        {
            case BuildingCode.HallOfHeroes: building.OnClickHallOfHeroes(); break;
            case BuildingCode.HallOfGuild: HelpAll(); break;
            case BuildingCode.Bank: building.OnClickBank(); break;
            case BuildingCode.Prison: building.OnClickPrison(); break;
            case BuildingCode.LaborCamp: building.OnClickLaborCamp(); break;
            // The guard itself sends the claim. When a gift was due the case does not match, and
            // the statue's own click is left out.
            case BuildingCode.Statue when !ClaimGift(): building.OnClickStatue(); break;
            case BuildingCode.Wall: building.OnClickWall(); break;
            case BuildingCode.Hospital: building.OnClickHospitalTroops(); break;
        }
    }
}
