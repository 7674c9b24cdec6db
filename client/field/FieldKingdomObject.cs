using System.Globalization;
using Rules;

namespace Tavrin;

/// <summary>Anything that stands on the world map, with what its record says of it.</summary>
public sealed class FieldKingdomObject : Component
{
    public enum OBJECT_TYPE { KINGDOM, RESOURCE, MONSTER, FOREST, MOUNTAIN, WORLDTREE, WATER, COUNTRY }

    [FromTemplate] WorldSprite? _sprObject;
    [FromTemplate] SkeletalFigure? _figure;
    [FromTemplate("label")] Node? _label;
    [FromTemplate] WorldSprite? _sprWhom, road;
    [FromTemplate] Node? _goIng, _goBarrier;

    ObjectLevel? kingdomLevel;
    ISceneryLook? look;
    Action? eventMonsterDie;
    Relation relation = Relation.other;
    bool wanted = true;
    /// <summary>Where its name stands while nobody marches there.</summary>
    Vector3 nameplace;

    /// <summary>The places for its name on which troops were last seen, one bit each.</summary>
    internal int Trodden { get; set; }

    public OBJECT_TYPE obj_type { get; set; }
    public FIELD_OBJECT_INFO FieldTile { get; private set; } = new();
    public ulong Uid => FieldTile.field_object_uid;

    /// <summary>The template it was made from.</summary>
    public string Look { get; private set; } = "";

    public MapCell Cell { get; private set; }

    /// <summary>The march that has slain it.</summary>
    public MarchInfomation? AttackTroops { get; set; }
    /// <summary>Its last strength is gone; it only has to fall.</summary>
    public bool Dying { get; set; }

    public string ObejctName { get; private set; } = "";
    public int ObjectLevel { get; private set; }
    public string ObjectParam { get; private set; } = "";

    internal WaterLook? Water => look as WaterLook;

    public enum Relation { me, guild, other }

    public static Relation RelationOf(DOMINION_BRIEF_INFO? lord) =>
        lord == null || DataManager.instance is not { } me ? Relation.other
        : lord.uid == me.mUID ? Relation.me
        : lord.guild_uid != 0 && lord.guild_uid == me.mMyGuild.guild_uid ? Relation.guild : Relation.other;

    protected override void OnWake()
    {
        kingdomLevel = _label?.Get<ObjectLevel>();
        nameplace = _label?.LocalPosition ?? default;
        look = Node.Get<ISceneryLook>();
        _figure?.Completed += OnClipEnd;
    }

    /// <summary>False while something else says what it is.</summary>
    public void ShowLabel(bool shown) => wanted = shown;

    /// <summary>What is being carried elsewhere is only a shadow here, without a name.</summary>
    public void Fade(bool faded)
    {
        _sprObject?.Colour = _sprObject.Colour with { A = faded ? 0.4f : 1 };
        ShowLabel(!faded);
    }

    /// <summary>Whose name is read before others: the player's castle, his neighbours', monsters, then what lies in the land.</summary>
    internal int Importance => obj_type switch { OBJECT_TYPE.KINGDOM => relation == Relation.me ? 3 : 2, OBJECT_TYPE.MONSTER => 1, _ => 0 };

    /// <summary>The room it takes on the map.</summary>
    internal Bounds Picture => (_sprObject as Renderer ?? _figure)?.Bounds ?? default;

    /// <summary>The middle of its picture.</summary>
    internal Vector2 Heart => new(Node.Position.X, Node.Position.Y + 0.8f);

    /// <summary>Where its name stands on the map.</summary>
    /// <param name="brief">Only the level, for what has one.</param>
    internal Rect? NameBox(bool brief)
    {
        const float emblem = 0.9f, number = 0.42f, height = 0.36f;
        if (_label == null || kingdomLevel == null || !wanted || brief && obj_type != OBJECT_TYPE.RESOURCE) return null;
        float scale = _label.LocalScale.X, words = brief ? 0 : kingdomLevel.GetLength(),
            before = obj_type switch { OBJECT_TYPE.MONSTER => 0, OBJECT_TYPE.KINGDOM => emblem, _ => brief ? number / 2 : number };
        var p = Node.Position + nameplace;
        return new(p.X - (words / 2 + before) * scale, p.Y - height / 2 * scale, (words + before + (brief ? number / 2 : 0)) * scale, height * scale);
    }

    /// <param name="aside">How far it makes way for somebody; it glides there.</param>
    internal void Name(bool shown, bool brief, Vector2 aside)
    {
        const float speed = 2.5f;
        if (_label == null) return;
        var way = nameplace + new Vector3(aside, 0) - _label.LocalPosition;
        if (way != default) _label.LocalPosition += way * (_label.Active ? MathF.Min(1, speed * Stage.Clock.Delta / way.Length()) : 1);
        if (_label.Active != shown) _label.Active = shown;
        if (shown) (kingdomLevel as KingdomLevel)?.Shorten(brief);
    }

    /// <summary>Keeps the letters readable from far away.</summary>
    public void ScaleLabel(float scale)
    {
        if (_label != null && _label.LocalScale.X != scale) _label.LocalScale = new(scale);
    }

    /// <summary>Whether it is drawn at a place of the map.</summary>
    public bool Covers(Vector3 place) => (_sprObject as Renderer ?? _figure)?.Covers(place) == true;

    /// <summary>Whether a place of the map lies on the picture's body; its rim is mostly air.</summary>
    public bool RisesOver(Vector3 place)
    {
        const float body = 0.3f, top = 0.4f;
        if (Picture is not { IsEmpty: false } box) return false;
        return MathF.Abs(place.X - Node.Position.X) < box.Size.X * body && place.Y > Node.Position.Y && place.Y < box.Centre.Y + box.Size.Y * top;
    }

    /// <summary>Whether its picture, its name or the way to its gate reaches into a part of the map.</summary>
    public bool Reaches(in Rect part)
    {
        var foot = new Vector3(5.4f, 2.4f, 0);
        var box = Bounds.Between(Node.Position - foot, Node.Position + foot with { Y = 0 }).With(Picture);
        return box.Min.X < part.Right && box.Max.X > part.X && box.Min.Y < part.Top && box.Max.Y > part.Y;
    }

    /// <summary>From the pool it comes with what was last shown on it.</summary>
    public void Begin(string look)
    {
        (Look, FieldTile, AttackTroops, Dying, eventMonsterDie) = (look, new(), null, false, null);
        Fade(false);
    }

    public void SetActive(bool active)
    {
        if (Node.Active != active) Node.Active = active;
    }

    /// <summary>Woods, rock and water of the base map.</summary>
    internal void SetScenery(int code, MapCell cell, Landscape land)
    {
        Cell = cell;
        FieldTile.object_code = code;
        look?.Suit(cell, code, land);
    }

    /// <summary>What leads out of a castle's gate: a road, or a landing stage where water comes up to it.</summary>
    internal void OpenGate(bool onWater)
    {
        road?.PictureName = onWater ? "castle_landing" : "castle_road";
        // Over all layers of the water.
        road?.SortingOrder = onWater ? 8 : -1;
    }

    /// <summary>Shows its lord anew when he has become something else to the player.</summary>
    public void FollowRelation()
    {
        if (RelationOf(FieldTile.occupy_dominion_info) != relation) Show(FieldTile);
    }

    public void Show(FIELD_OBJECT_INFO record)
    {
        relation = RelationOf(record.occupy_dominion_info);
        bool known = record.field_object_uid == Uid;
        switch (obj_type)
        {
            case OBJECT_TYPE.KINGDOM: SetKingdomData(record); break;
            case OBJECT_TYPE.RESOURCE: SetResourceData(record); break;
            case OBJECT_TYPE.MONSTER: SetMonsterData(record, known); break;
            default: Take(record); break;
        }
    }

    void Take(FIELD_OBJECT_INFO record)
    {
        FieldTile = record;
        if (record.location is { } place) Cell = MapCell.Of(place.tile_x, place.tile_y);
    }

    public void SetKingdomData(FIELD_OBJECT_INFO record)
    {
        Take(record);
        var lord = record.occupy_dominion_info ?? new();
        _goBarrier?.Active = record.is_protected == 1;
        (ObejctName, ObjectLevel) = (Common.GetPlainDominionName(lord), record.level);
        kingdomLevel?.SetLevel(record.level, Tags.EscapeAngles(ObejctName), relation.ToString());
        Node.Get<CastleMarks>()?.Show(lord, kingdomLevel?.GetLength() ?? 0);
    }

    public void SetResourceData(FIELD_OBJECT_INFO record)
    {
        Take(record);
        var row = ScriptManager.GetFieldObject(record.object_code, record.level);
        long remaining = Math.Max(0, (row?.Long("production") ?? 0) - record.value);
        (ObejctName, ObjectLevel, ObjectParam) = (Game.Text(row?.Text("name_code") ?? ""), record.level, Common.ConvertCommaNumber(remaining));
        kingdomLevel?.SetLevel(record.level, ObejctName, ObjectParam);
        var occupant = record.occupy_dominion_info;
        _goIng?.Active = occupant is { uid: not 0 };
        _sprWhom?.PictureName = relation switch { Relation.me => "place_my", Relation.guild => "place_guild member", _ => "place_other guilds" };
    }

    public void SetMonsterData(FIELD_OBJECT_INFO record, bool update)
    {
        Take(record);
        (ObejctName, ObjectLevel) = (Game.Text(ScriptManager.GetFieldMonster(record.object_code, record.level)?.Text("name_code") ?? ""), record.level);
        kingdomLevel?.SetLevel(record.level, ObejctName, "");
        if (!update) MonsterIdle();
    }

    public bool IsKilled(FIELD_OBJECT_INFO record) =>
        ScriptManager.GetFieldMonster(record.object_code, record.level) is { } row && row.Int("hp") <= record.value;

    public void MonsterIdle()
    {
        if (_figure == null || IsKilled(FieldTile)) return;
        eventMonsterDie = null;
        (_figure.Loop, _figure.TimeScale) = (true, 1);
        _figure.Play("idle");
    }

    /// <summary>Flinches until it is left in peace. What falls has no time for it.</summary>
    public void MonsterHit()
    {
        if (_figure == null || _figure.Clip == "hit" || eventMonsterDie != null) return;
        _figure.TimeScale = 0.5f;
        _figure.Play("hit");
    }

    /// <param name="done">Called when it lies still.</param>
    public void MonsterDie(Action done)
    {
        if (_figure == null || FieldTile.object_code == FieldObjectCode.TrainingMonster)
        {
            done();
            return;
        }
        eventMonsterDie = done;
        (_figure.Loop, _figure.TimeScale) = (false, 1);
        _figure.Play("die");
    }

    void OnClipEnd(SkeletalFigure figure)
    {
        if (figure.Clip == "die") Interlocked.Exchange(ref eventMonsterDie, null)?.Invoke();
    }
}
