namespace Tavrin;

/// <summary>The words below an object of the map.</summary>
public interface ObjectLevel
{
    void SetLevel(int level, string name, string param);
    float GetLength();
}

/// <summary>Level and name of a castle or a resource tile.</summary>
public sealed class KingdomLevel : Component, ObjectLevel
{
    const float Gap = 0.05f;

    [FromTemplate("number")] WorldSprite? _sprNumberLevel;
    /// <summary>Plain words; what is left on the tile follows the name.</summary>
    [FromTemplate] WorldText? _textMeshName;
    /// <summary>A lord's name in the colour of what he is to the player.</summary>
    [FromTemplate] WorldText? _richName;

    public int Level { get; private set; }

    WorldText? Words => _richName ?? _textMeshName;

    public void SetLevel(int level, string name, string param)
    {
        Level = level;
        _textMeshName?.Text = param.Length > 0 ? $"{name} {param}" : name;
        _richName?.Text = param switch
        {
            "me" => Common.TMCOLOR_YELLOW + name + Common.TMCOLOR_END,
            "guild" => Common.TMCOLOR_BLUE + name + Common.TMCOLOR_END,
            _ => name,
        };
        _sprNumberLevel?.PictureName = $"flag_{level}";
        Place();
    }

    /// <summary>Leaves only the level of a resource tile, where words would cover each other. Lords keep their names.</summary>
    public void Shorten(bool brief)
    {
        if (_textMeshName == null || _textMeshName.Node.Active == !brief) return;
        _textMeshName.Node.Active = !brief;
        Place();
    }

    void Place()
    {
        if (_sprNumberLevel == null) return;
        bool alone = Words is { Node.Active: false };
        _sprNumberLevel.Node.LocalPosition = new(alone ? 0 : -GetLength() / 2 - _sprNumberLevel.LocalBounds.Size.X / 2 - Gap, 0, 0);
    }

    public float GetLength() => Words?.Width ?? 0;
}

/// <summary>Level and name of a monster.</summary>
public sealed class MonsterLevel : Component, ObjectLevel
{
    [FromTemplate] WorldText _textMeshName = null!;

    public int Level { get; private set; }

    public void SetLevel(int level, string name, string param)
    {
        Level = level;
        _textMeshName.Text = $"{Common.TMCOLOR_YELLOW}{Common.ConvertLevel(level)} {(name.Length > 0 ? name : "monster")}{Common.TMCOLOR_END}";
    }

    public float GetLength() => _textMeshName.Width;
}

/// <summary>What a touched resource tile is and still holds.</summary>
public sealed class KingdomName : Component, ObjectLevel
{
    [FromTemplate] WorldText _richName = null!;

    public void SetLevel(int level, string name, string param) =>
        _richName.Text = name + Common.TMCOLOR_YELLOW + (param.Length > 0 ? " " + param : "") + Common.TMCOLOR_END;

    public float GetLength() => _richName.Width;
}
