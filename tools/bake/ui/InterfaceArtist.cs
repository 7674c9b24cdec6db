namespace Bake;

/// <summary>
/// The interface kit. Pieces that stretch keep their corners; their soft shadow lies outside the size, so a widget is as
/// large as its visible body. Bars fill their groove with 6 units of rim left on each side.
/// </summary>
public sealed class InterfaceArtist : IArtist
{
    public IEnumerable<string> Sources => ["ui"];

    public IEnumerable<Drawing> Drawings() => [.. Panels.All(), .. Controls.All(), .. Glyphs.All(), .. CardPanels.All(), .. Wheels.All()];
}
