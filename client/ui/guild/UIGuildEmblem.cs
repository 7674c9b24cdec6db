namespace Tavrin;

/// <summary>The emblem of a guild. It hides itself when there is none.</summary>
public sealed class UIGuildEmblem : Component
{
    [FromTemplate] UISprite _sprGuildMark1 = null!, _sprGuildMark2 = null!, _sprGuildMark3 = null!;

    public void Show(string emblem_code)
    {
        Node.Active = GuildEmblem.IsValid(emblem_code);
        if (!Node.Active) return;
        var marks = (UISprite[])[_sprGuildMark1, _sprGuildMark2, _sprGuildMark3];
        for (int i = 0; i < marks.Length; i++) marks[i].SpriteName = SpriteOf(i, GuildEmblem.Part(emblem_code, i));
    }

    /// <param name="layer">0 is the lowest.</param>
    internal static string SpriteOf(int layer, string part) => $"emb_{layer + 1}_{part}";
}
