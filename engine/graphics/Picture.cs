namespace Engine;

/// <summary>Widths of the edges that keep their size when a picture is stretched, counted inward from the edges of its <see cref="Picture.Size"/>.</summary>
public readonly record struct Border(int Left, int Bottom, int Right, int Top)
{
    public bool IsEmpty => Left + Bottom + Right + Top == 0;
}

/// <summary>
/// A picture by name: part of a packed page, with its untrimmed size and the point that stands on its object's place.
/// Sprites, textures and icons of the game are all of this kind.
/// </summary>
public sealed class Picture
{
    public required string Name { get; init; }
    public required Texture Texture { get; init; }
    /// <summary>Its pixels on the page.</summary>
    public required Rect Source { get; init; }
    /// <summary>Size before transparent edges were trimmed, in picture pixels.</summary>
    public required Vector2 Size { get; init; }
    /// <summary>
    /// Where the trimmed pixels begin inside the size, from the upper left. Negative when a soft shadow reaches past the
    /// visible body: the size is the body alone, so a widget is as large as what one sees, and the shadow is drawn outside it.
    /// </summary>
    public Vector2 Offset { get; init; }
    /// <summary>The point placed on the object, from the upper left of the untrimmed picture; by default its centre.</summary>
    public Vector2 Origin { get; init; }
    public Border Border { get; init; }
    /// <summary>Picture pixels per world unit.</summary>
    public float Density { get; init; } = 100;
    /// <summary>True for a page of its own that repeats beyond its edges.</summary>
    public bool Repeats { get; init; }
    /// <summary>See <see cref="Engine.Outline"/>. Only what stands on the ground has one.</summary>
    public byte[] Outline { get; init; } = [];

    /// <summary>All of a texture that is no page of an atlas, such as a picture from the web.</summary>
    public static Picture Whole(string name, Texture texture) => new()
    {
        Name = name, Texture = texture, Source = new(0, 0, texture.Width, texture.Height), Size = new(texture.Width, texture.Height),
        Origin = new(texture.Width / 2f, texture.Height / 2f),
    };
}
