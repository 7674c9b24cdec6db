/*
 * Decides which buttons the ring has and in which order. SetInfo and SetMarchInfo each call their
 * own ActionsOf, and Show puts entry i into slot i, so OnClickSlot finds the action by the same
 * number. For a tile the object code leads the choice, followed by the occupant, his guild and
 * whether he is spied on; for a march it is the state and the rally. Occupant reads mTileInfo, so
 * SetInfo stores the tile before it asks for the actions.
 */
namespace Tavrin;

/// <summary>What can be done with a tile or a march.</summary>
/// <param name="Text">The key of its caption.</param>
public readonly record struct TileAction(string Text, string Icon, Action Do);

// Which buttons there are: it depends on what stands there and whose it is.
public sealed partial class Panel_popUpEmptyTile
{
    const string Info = "exclamation_blue";

    /// <summary>
    /// The first arm that fits wins, so the order matters. Abroad stands before all others and
    /// leaves only things to look at. Land that cannot hold the castle comes before the general
    /// case of 0, and the training monster before the range that includes it.
    /// </summary>
    List<TileAction> ActionsOf(FIELD_OBJECT_INFO tile) => tile.object_code switch
    {
        _ when IsAbroad => FieldObjectCode.IsMonster(tile.object_code) ? [MonsterInfo] : Occupant.uid != 0 ? [Lord] : [],
        0 when Map?.CanHoldCastle(tile.location!) == false => [],
        0 => [new("837", "icon_10101078", OnClickTeleport)],
        FieldObjectCode.Castle => CastleActions(),
        FieldObjectCode.TrainingMonster when !(DataManager.instance!.mIsTutorial && IsMine) => [],
        >= FieldObjectCode.TrainingMonster and <= FieldObjectCode.LastMonster => [MonsterInfo, new("832", "march_monster", OnClickMonsterAttack)],
        var code when FieldObjectCode.IsResource(code) => SiteActions(tile),
        _ => [],
    };

    bool IsMine => Occupant.uid == DataManager.instance!.mUID;
    /// <summary>
    /// A guild number of 0 means no guild. Without that test two lords who have none would count as
    /// mates.
    /// </summary>
    bool IsGuildMate => DataManager.instance!.mMyGuild.guild_uid is not 0 and var guild && Occupant.guild_uid == guild;
    bool IsSpied => DataManager.instance!.GetSpyingInfo(Occupant.uid) != null;

    TileAction MonsterInfo => new("28", Info, OnClickMonsterInfo);
    TileAction Lord => new("95", "Profile", OnClickTargetProfile);

    List<TileAction> CastleActions()
    {
        // This has to come before the guild test, because the player shares his own guild and
        // would be offered support for himself.
        if (IsMine)
            return [new("95", "Profile", OnClickProfile), new("1479", "field object_buff", OnClickViewBuffs),
                new("1480", "field object_dominion", OnClickEnterCity)];
        if (IsGuildMate) return [Lord, new("1474", "march_support", OnClickTroopsSupport), new("1475", "march_transport", OnClickResourceSupport)];
        List<TileAction> hostile =
            [Lord, IsSpied ? new("1481", Info, OnClickObserve) : new("824", "march_spy", OnClickSpying), new("832", "march_attack", OnClickAttack)];
        if (DataManager.instance!.mMyGuild.guild_uid != 0) hostile.Add(new("1482", "march_rally", OnClickRallyAttack));
        return hostile;
    }

    List<TileAction> SiteActions(FIELD_OBJECT_INFO tile)
    {
        if (tile.state != (int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_OCCUPIED) return [new("1478", "march_gathering", OnClickOccupy)];
        if (IsMine) return [new("28", Info, OnClickGatheringInfo), new("1477", "march_return", OnClickReturnTroops)];
        // A spied stranger's site gives information, attack and profile; a guild mate's site that
        // is not spied on gives the profile alone.
        List<TileAction> taken = IsSpied ? [new("28", Info, OnClickGatheringInfo)] : [];
        if (!IsGuildMate) taken.Add(new("832", "march_attack", OnClickAttack));
        return [.. taken, Lord];
    }

    /// <summary>Those in a rally go where its leader leads them.</summary>
    List<TileAction> ActionsOf(MARCH_INFO march)
    {
        List<TileAction> all = [new("1327", Info, OnClickTroopsInfo)];
        // Outside a rally, a march on its way out gets all three buttons, and one coming home
        // loses the recall. In a rally, a march on its way out keeps only the information.
        if (march.rally_uid == 0 || march.march_state != (int)MARCH_STATE.MARCH_STATE_TO_TARGET)
            all.Add(new("1476", "field object_fastfoward", OnClickTroopsSpeedUP));
        if (march.rally_uid == 0 && march.march_state != (int)MARCH_STATE.MARCH_STATE_RETURN) all.Add(new("1477", "march_return", OnClickReturnTroops));
        return all;
    }
}
