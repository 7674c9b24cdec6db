/*
 * Turns the server's answers on profile, battle and economy into the content of the castle's tabs,
 * and sends the player's changes back. OnProfileRes and OnEconomyRes create their part once and
 * afterwards only refill it, while OnBattleRes builds its table anew each time. A recall runs from
 * the button of a guest's row through RECALL_MARCH_REQ to OnRecallMarchRes, which finds the row by
 * the march noted in _recall_March_uid. A null answer leaves the tab as it is.
 */
namespace Tavrin;

/// <summary>What the server tells of the castle, put on its tabs.</summary>
public sealed partial class Panel_Castle
{
    readonly List<UICastleSupportTroops> _listSupportTroops = [];
    UICastleProfile? _profie;
    UICastleProduction? _production;
    UICastleBoost? _boost;
    UICastleBattleTroopsInfo? _battleTroops;
    UILineLabel? _lineLabel;
    ulong _recall_March_uid;

    void ListenToAnswers()
    {
        Listen<CHANGE_PROFILE_MESSAGE_RES>();
        Listen<CHANGE_DOMINION_NAME_RES>();
        Listen<CHANGE_DOMINION_FACE_RES>();
        Listen<RECALL_MARCH_RES>(OnRecallMarchRes);
    }

    void OnProfileRes(DOMINION_PROFILE_INFO? profile)
    {
        if (profile == null) return;
        if (_profie == null)
        {
            _profie = Stage.Templates.Create<UICastleProfile>("UICastleProfile", _tblProfile.Node);
            _profie?.SetEvent(Rename, ChangeFace);
            _tblProfile.RepositionNow = true;
        }
        _profie?.SetProfile(profile, _target_dominion_uid);
    }

    void Rename(string name)
    {
        if (IsMine) Send(new CHANGE_DOMINION_NAME_REQ { name = name });
    }

    void ChangeFace(int face_code)
    {
        if (IsMine) Send(new CHANGE_DOMINION_FACE_REQ { face_code = face_code });
    }

    void OnBattleRes(DOMINION_BATTLE_INFO? battle)
    {
        if (battle == null) return;
        var table = _tblBattle;
        // Table and list are emptied together: OnRecallMarchRes searches the list and destroys the
        // nodes it finds there, so no row may stay listed once its node is cleared.
        table.Node.ClearChildren();
        _listSupportTroops.Clear();
        _battleTroops = Stage.Templates.Create<UICastleBattleTroopsInfo>("UICastleBattleTroopsInfo", table.Node);
        _battleTroops?.SetBattleTroopsInfo(battle);
        if (battle.troopsAll is { Count: > 0 })
            Stage.Templates.Create<UICastleBattleTroopsDetail>("UICastleBattleTroopsDetail", table.Node)?.SetTroopsDetail(battle);
        if (battle.station_troops is { Count: > 0 } guests)
        {
            _lineLabel = Stage.Templates.Create<UILineLabel>("UILineLabel", table.Node);
            ShowGuests(guests);
            foreach (var guest in guests)
            {
                if (Stage.Templates.Create<UICastleSupportTroops>("UICastleSupportTroops", table.Node) is not { } row) continue;
                row.SetCastleSupportTroops(guest, () =>
                {
                    _recall_March_uid = guest.march_uid;
                    Send(new RECALL_MARCH_REQ { march_uid = guest.march_uid });
                });
                _listSupportTroops.Add(row);
            }
        }
        table.RepositionNow = true;
    }

    /// <summary>How many troops of friends stand in the castle.</summary>
    void ShowGuests(List<STATION_TROOPS_INFO> guests) => _lineLabel.OrNone()?.Node.FindDeep("_lblTitle")?.Get<UILabel>()?.Text =
        $"{Game.Text("1579")}: {Common.ConvertCommaNumber(guests.Sum(static g => g.troops?.Sum(static t => t.amount) ?? 0))}";

    void OnRecallMarchRes(RECALL_MARCH_RES m)
    {
        if (_listSupportTroops.Find(row => row.MARCH_UID == _recall_March_uid) is { } gone)
        {
            _listSupportTroops.Remove(gone);
            gone.Node.DestroyNow();
            // The sum is taken again from the rows that are left: with guests of 300 and 200
            // troops, sending the first home leaves 200.
            ShowGuests(_listSupportTroops.ConvertAll(row => row.Guest));
        }
        // The heading counts the guests, so it goes with the last of them.
        if (_listSupportTroops.Count == 0) _lineLabel.OrNone()?.Node.DestroyNow();
        // The player may want to send the next ones home too.
        _tblBattle.repositionNowNotScrollView = true;
    }

    void OnEconomyRes(DOMINION_ECONOMY_INFO? economy)
    {
        if (economy == null) return;
        _production ??= Stage.Templates.Create<UICastleProduction>("UICastleProduction", _tblProduction.Node);
        _tblProduction.RepositionNow = true;
        _production?.SetProduction(economy);
    }

    void ShowBoosts()
    {
        // One creation is enough, as UICastleBoost fills itself from DataManager in its own
        // OnRefresh and needs no answer from the server.
        if (_boost != null) return;
        _boost = Stage.Templates.Create<UICastleBoost>("UICastleBoost", _tblBoosts.Node);
        _tblBoosts.RepositionNow = true;
    }
}
