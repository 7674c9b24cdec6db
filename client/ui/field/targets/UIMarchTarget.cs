namespace Tavrin;

/// <summary>What a march is sent to: its picture as the map shows it, its name and place, and what is known of it.</summary>
public sealed class UIMarchTarget : Component
{
    [FromTemplate] UITexture _texTarget = null!;
    [FromTemplate] UISprite _sprLand = null!, _sprLord = null!;
    [FromTemplate] Node _goLord = null!;
    [FromTemplate] UITexture _texLord = null!;
    [FromTemplate] UILabel _lblKingdomName = null!;
    [FromTemplate] UILabel _lblKingdomPos = null!;
    [FromTemplate] UILabel _lblAbout = null!;

    /// <param name="gathered">What those who work there have taken from a site since they came.</param>
    public void Show(FIELD_OBJECT_INFO tile, long gathered = 0)
    {
        var lord = tile.occupy_dominion_info ?? new();
        _texTarget.MainTexture = Common.GetFieldTexture(tile.object_code, tile.level);
        _sprLand.SpriteName = LandOf(tile.object_code);
        _goLord.Active = lord.uid != 0;
        _sprLord.SpriteName = Common.GetLordFrameName(FieldKingdomObject.RelationOf(lord) == FieldKingdomObject.Relation.other);
        if (lord.uid != 0) _texLord.MainTexture = Common.GetHeroesTexture(lord.face_code);
        _lblKingdomName.Text = NameOf(tile);
        _lblKingdomPos.Text = Common.ConvertLocation(tile.location ?? new());
        _lblAbout.Text = FieldObjectCode.IsResource(tile.object_code)
            ? Game.Text("march_site_holds", Common.ConvertCommaNumber(Math.Max(Left(tile) - gathered, 0)))
            : lord.uid != 0 ? Game.Text("march_lord_power", Common.ConvertCommaNumber(lord.power)) : "";
    }

    public static string LandOf(int objectCode) =>
        objectCode is >= FieldObjectCode.TrainingMonster and <= FieldObjectCode.LastMonster ? "clearing_wild" : "clearing_sunny";

    /// <summary>What a resource site still holds.</summary>
    public static long Left(FIELD_OBJECT_INFO tile) =>
        Math.Max((ScriptManager.GetFieldObject(tile.object_code, tile.level)?.Int("production") ?? 0) - tile.value, 0);

    /// <summary>What bears that name on the map, for lists that know no more of a place. Whatever has none of its own is a lord's castle.</summary>
    public static int CodeOf(string name)
    {
        if (name == Game.Text("1195")) return 0;
        foreach (string table in (ReadOnlySpan<string>)[TableNames.FieldObject, TableNames.FieldMonster])
            foreach (var row in ScriptManager.instance!.mData[table].Rows)
                if (row.Int("code") != FieldObjectCode.Castle && Game.Text(row.Text("name_code")) == name) return row.Int("code");
        return FieldObjectCode.Castle;
    }

    /// <summary>What players call a thing on the map; a castle by its lord, land with nothing on it "Empty land".</summary>
    public static string NameOf(FIELD_OBJECT_INFO tile) => tile.object_code switch
    {
        0 => Game.Text("1195"),
        FieldObjectCode.Castle => Common.GetDominionName(tile.occupy_dominion_info ?? new()),
        >= FieldObjectCode.TrainingMonster and <= FieldObjectCode.LastMonster =>
            Game.Text(ScriptManager.GetFieldMonster(tile.object_code, tile.level)?.Text("name_code") ?? ""),
        _ => Game.Text(ScriptManager.GetFieldObject(tile.object_code, tile.level)?.Text("name_code") ?? ""),
    };
}
