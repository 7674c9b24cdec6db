using System.Text;

namespace Tavrin;

/// <summary>A name or tag for a guild. When the player has written it, the server says whether it can be had.</summary>
public sealed class UIGuildNameInput : Panel_Base
{
    public enum CHECKVALID { CHECK_NAME, CHECK_TAG }

    /// <summary>So long after the last letter the text counts as written.</summary>
    const double Pause = 0.5;

    [FromTemplate] UIInput _input = null!;
    [FromTemplate] Node _goDone = null!, _goNotDone = null!;
    [FromTemplate] UILabel _lblError = null!;

    CHECKVALID _checkValid;
    /// <summary>The last text that may be used, and the last that was refused, whether because it is taken or by the rules.</summary>
    string? valid, refused;
    bool isTaken;
    string written = "";
    double checkAt = double.PositiveInfinity;

    string RuleText => Game.Text(_checkValid == CHECKVALID.CHECK_TAG ? "1420" : "1419");
    string TakenText => Game.Text(_checkValid == CHECKVALID.CHECK_TAG ? "1418" : "1417");

    public string Text => _input.Value ?? "";

    /// <summary>What is written now has been checked and can be had.</summary>
    public bool IsDone => Text.Length > 0 && Text == valid;

    public void Select() => _input.IsSelected = true;

    public void SetKind(CHECKVALID kind, string current = "")
    {
        _checkValid = kind;
        _input.Placeholder = current;
        bool isTag = kind == CHECKVALID.CHECK_TAG;
        _input.Takes = isTag ? Rune.IsLetterOrDigit : GuildNaming.IsNameLetter;
        _input.Limit = isTag ? GuildNaming.TagLength : GuildNaming.LongestName;
    }

    // A part of a screen has no place on the way back.
    protected override void OnStart() { }

    protected override void OnFrame()
    {
        if (Text != written) (written, checkAt) = (Text, Stage.Clock.Time + Pause);
        if (Stage.Clock.Time < checkAt && (_input.IsSelected || double.IsInfinity(checkAt))) return;
        checkAt = double.PositiveInfinity;
        OnCheckValid();
    }

    public void OnCheckValid()
    {
        string text = Text;
        if (text.Length == 0 || IsDone) return;
        bool fits = _checkValid == CHECKVALID.CHECK_TAG
            ? GuildNaming.HasTagLength(text) && GuildNaming.HasTagLetters(text)
            : GuildNaming.HasNameLength(text) && GuildNaming.HasNameLetters(text);
        if (!fits)
        {
            (refused, isTaken) = (text, false);
            return;
        }
        if (_checkValid == CHECKVALID.CHECK_TAG)
            Ask<CHECK_VALID_GUILD_TAG_RES>(new CHECK_VALID_GUILD_TAG_REQ { guild_tag = text }, _ => valid = text, a => Refuse(text, a.err), wait: false);
        else Ask<CHECK_VALID_GUILD_NAME_RES>(new CHECK_VALID_GUILD_NAME_REQ { guild_name = text }, _ => valid = text, a => Refuse(text, a.err), wait: false);
    }

    void Refuse(string text, int err)
    {
        (refused, isTaken) = (text, (ERRCODE)err is ERRCODE.FAIL_DUPLICATED_GUILD_NAME or ERRCODE.FAIL_DUPLICATED_GUILD_TAG);
        if (valid == text) valid = null;
    }

    protected override void OnRefresh()
    {
        (_goDone.Active, _goNotDone.Active) = (IsDone, !IsDone);
        bool isRefused = Text.Length > 0 && Text == refused;
        _lblError.Text = isRefused && isTaken ? TakenText : RuleText;
        _lblError.Colour = isRefused ? Colour.Parse("b5261e") : Colour.Parse("8a6848");
    }
}
