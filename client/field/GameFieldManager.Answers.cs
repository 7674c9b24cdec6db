using Rules;

namespace Tavrin;

/// <summary>What the server is asked about the map, and what it says.</summary>
public sealed partial class GameFieldManager
{
    const int LastWorldCell = 99;
    /// <summary>After so many seconds a question went to a server that has gone.</summary>
    const float Lost = 10;

    readonly HashSet<(int X, int Y)> asked = [];
    /// <summary>When the server was asked what stands around the view, as long as it has not answered.</summary>
    readonly Queue<double> questions = [];
    readonly Dictionary<ulong, FIELD_OBJECT_INFO> live = [];

    void ListenToServer()
    {
        this.Listen<GET_FIELD_RES>(OnGetFieldRes, _ => questions.TryDequeue(out double _));
        this.Listen<UPDATE_FIELD_OBJECT_NOTI>(OnUpdateFieldObject);
        this.Listen<UPDATE_MARCH_NOTI>(OnUpdateMarchNoti);
        this.Listen<CLICK_FIELD_OBJECT_RES>(OnClickFieldObjectRes);
        this.Listen<ENTER_DOMINION_RES>(OnEnterDominionRes);
        this.Listen<GET_CONTINENT_INFO_RES>(_ => LookAround());
        this.Listen<GET_ALL_CONTINENT_RES>(_ => LookAround());
    }

    public void SendFieldRes() => SendFieldRes(mCurrentX, mCurrentY);

    /// <summary>Asks the continent under a tile what stands around it.</summary>
    public void SendFieldRes(int x, int y)
    {
        LearnNeighbours(MapSection.Of(x, y));
        if (ContinentOf(MapSection.Of(x, y)) is not { is_online: 1 } continent) return;
        var (left, top) = MapSection.Of(x, y).Continent;
        var place = new LOCATION_INFO { empire_code = continent.continent_code, tile_x = x - left, tile_y = y - top };
        if (Network.instance?.Send2C(continent.continent_code, new GET_FIELD_REQ { location = place }) == true) questions.Enqueue(Stage.Clock.Time);
    }

    static (int X, int Y) WorldCell(MapSection section)
    {
        var (left, top) = section.Continent;
        var own = Me.mContinentInfo;
        return ((own?.world_x ?? 0) + left / WorldMap.Width, (own?.world_y ?? 0) + top / WorldMap.Height);
    }

    internal static CONTINENT_INFO? ContinentOf(MapSection section)
    {
        var (x, y) = WorldCell(section);
        return Me.GetContinent(x, y);
    }

    /// <summary>Asks once for every continent beside the one in view, long before its border comes near.</summary>
    void LearnNeighbours(MapSection section)
    {
        var (left, top) = WorldCell(section);
        for (int x = Math.Max(left - 1, 0); x <= Math.Min(left + 1, LastWorldCell); x++)
            for (int y = Math.Max(top - 1, 0); y <= Math.Min(top + 1, LastWorldCell); y++)
                if (Me.GetContinent(x, y) == null && asked.Add((x, y)))
                    Network.instance?.Send(new GET_CONTINENT_INFO_REQ { world_x = x, world_y = y }, Network.CONNECTION_TYPE.CONNECTION_TYPE_WORLD);
    }

    void LookAround()
    {
        KeepOnLand();
        if (scenery.Renew(mCurrentSection)) SendFieldRes();
    }

    /// <summary>A continent can be reached that could not before.</summary>
    internal void Reopen()
    {
        KeepOnLand();
        scenery.Renew(mCurrentSection);
        SendFieldRes();
    }

    /// <summary>
    /// The answer is all that stands around the view: what it does not name has gone, or has yet to fall. When the view has moved on
    /// since, with questions of its own, it only adds to what is seen.
    /// </summary>
    void OnGetFieldRes(GET_FIELD_RES m)
    {
        questions.TryDequeue(out double _);
        bool movedOn = AwaitsView;
        live.Clear();
        foreach (var record in m.field_objects ?? [])
            if (record.state != 0 && ToLocal(record) && (!movedOn || IsNear(record.location!))) live[record.field_object_uid] = record;
        for (int i = mListKingdom.Count - 1; i >= 0 && !movedOn; i--)
            if (!live.ContainsKey(mListKingdom[i].Uid) && !mListKingdom[i].Dying) Remove(mListKingdom[i]);
        foreach (var record in live.Values) AddObject(record);
        foreach (var march in m.marches ?? []) TakeMarch(march);
        QuestGuide.PointOut();
    }

    /// <summary>An answer is on its way that tells what stands around the view.</summary>
    bool AwaitsView
    {
        get
        {
            while (questions.TryPeek(out double since) && Stage.Clock.Time > since + Lost) questions.Dequeue();
            return questions.Count > 0;
        }
    }

    void OnUpdateFieldObject(UPDATE_FIELD_OBJECT_NOTI m)
    {
        if (m.field_obejct is not { } record || !ToLocal(record)) return;
        var shown = GetFieldObject(record.location!.tile_x, record.location.tile_y);
        bool gone = record.state == 0 || (NOTI_TYPE)m.noti_type is NOTI_TYPE.NOTI_TYPE_FINISH or NOTI_TYPE.NOTI_TYPE_CANCEL;
        if (!gone)
        {
            if (shown != null || IsNear(record.location!)) AddObject(record);
        }
        else if (shown is { obj_type: FieldKingdomObject.OBJECT_TYPE.MONSTER } && shown.IsKilled(record)) LetDie(shown, record);
        else if (shown != null) Remove(shown);
    }

    /// <summary>Pushes tell of the whole continent; only what lies around the view is kept.</summary>
    bool IsNear(LOCATION_INFO place) => MapSection.Of(place.tile_x, place.tile_y).Touches(mCurrentSection);

    void OnEnterDominionRes(ENTER_DOMINION_RES _)
    {
        ForgetMarches();
        questions.Clear();
        SendFieldRes();
        SendGetMyMarchList();
    }

    /// <summary>Moves a record's place into the tiles of the player's continent; false when its own continent is not known.</summary>
    static bool ToLocal(FIELD_OBJECT_INFO record) => record.location != null && (record.location = Me.ToLocal(record.location)) != null;

    static bool ToLocal(MARCH_INFO march)
    {
        if (march is not { start_loc: { } start, target_loc: { } target }) return false;
        (march.start_loc, march.target_loc) = (Me.ToLocal(start), Me.ToLocal(target));
        return march is { start_loc: not null, target_loc: not null };
    }
}
