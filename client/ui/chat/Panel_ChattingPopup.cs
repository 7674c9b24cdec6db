/*
 * Offers a list of actions for one chat line. SetChattingPopop shows the writer and the text, then
 * adds a row for the castle, one for copying and one for each place found in the message. Places
 * picks out the words that are coordinates on the map, and Add wraps each action so that the popup
 * closes before it runs.
 */
namespace Tavrin;

/// <summary>What can be done with a line: see its writer's castle, copy it, and go to the places it names.</summary>
public sealed class Panel_ChattingPopup : Panel_Base
{
    /// <summary>
    /// Three digits also keep int.Parse in Number far from overflowing.
    /// </summary>
    const int MostPlaces = 4, LongestNumber = 3;

    [FromTemplate] UILabel _lblTitle = null!, _lblSaid = null!;
    [FromTemplate] UITexture _texFace = null!;
    [FromTemplate] Node _wrapTable = null!;

    public override bool StandsAlone => true;

    protected override void OnStart()
    {
        base.OnStart();
        Show(true, false, true, OnClose);
    }

    /// <summary>
    /// Meant to be called once for each popup: rows are only added, and a second call would put its
    /// own below the first ones.
    /// </summary>
    public void SetChattingPopop(CHAT_INFO line)
    {
        var from = line.from_dominion ?? new();
        (_lblTitle.Text, _lblSaid.Text) = (Common.GetDominionName(from), Tags.Escape(line.msg));
        _texFace.MainTexture = Common.GetHeroesTexture(from.face_code);
        Add(Game.Text("95"), "yellow user", () => PopUpManager.CreatePushBackPopUp("Panel_Castle", true)?.Get<Panel_Castle>()?.SetTileInfo(from.uid));
        // Copies the message as it was sent, without the escaping used for display.
        Add(Game.Text("1362"), "yellow chart", () => Stage.Clipboard.Text = line.msg);
        // Places yields one word at a time, so the search stops after the fourth hit.
        foreach (var (word, place) in Places(line.msg).Take(MostPlaces))
            Add(Game.Text("chat_go_to", word), "yellow search", () =>
            {
                // The screens are closed first, then the map goes to the place.
                PopUpManager.CloseAllPopUp();
                GameManagerContainer.GoLocation(place);
            });
    }

    void Add(string text, string icon, Action click) =>
        Stage.Templates.Create<UIChattingPopupItem>("UIChattingPopupItem", _wrapTable)?.SetChattingPopupItem(text, icon, () =>
        {
            OnClose();
            click();
        });

    /// <summary>Words such as 123:45 that name a tile of the player's continent.</summary>
    public static IEnumerable<(string Word, LOCATION_INFO Place)> Places(string text)
    {
        int continent = DataManager.instance?.mMylocation?.empire_code ?? 0;
        // Splits at white space, and a word needs exactly two parts. 123:45 can pass, while 1:2:3
        // and 123:45 with a comma behind it don't.
        foreach (string word in text.Split())
            if (word.Split(':') is [var x, var y] && Number(x) is { } tileX && Number(y) is { } tileY && tileX < WorldMap.Width && tileY < WorldMap.Height)
                yield return (word, new() { empire_code = continent, tile_x = tileX, tile_y = tileY });
    }

    /// <summary>
    /// Takes one to three plain digits, so 0 to 999, and gives null for an empty part, a sign or a
    /// letter. Results are never negative, which is why Places checks only the upper edges of the
    /// map.
    /// </summary>
    static int? Number(string text) => text.Length is >= 1 and <= LongestNumber && text.All(char.IsAsciiDigit) ? int.Parse(text) : null;
}

/// <summary>One thing to do.</summary>
public sealed class UIChattingPopupItem : Component
{
    [FromTemplate] UISprite _sprIcon = null!;
    [FromTemplate] UILabel _lblSubject = null!;

    Action? click;

    /// <summary>
    /// The parameter hides the field of the same name, hence this.click.
    /// </summary>
    public void SetChattingPopupItem(string subject, string icon, Action click) => (_lblSubject.Text, _sprIcon.SpriteName, this.click) = (subject, icon, click);

    public void OnClick() => click?.Invoke();
}
