using System.Globalization;

namespace Tavrin;

/// <summary>The form for a letter: to whom, what about, and the letter itself.</summary>
public sealed class UIMailCompose : Component
{
    [FromTemplate] UIInput _inputSubject = null!, _inputContents = null!;
    [FromTemplate] UIExtendButton _btnSendMail = null!;
    [FromTemplate] Node _wrapGrid = null!, _goNobody = null!;
    [FromTemplate] UIScrollView _scrollNames = null!;
    [FromTemplate] UILabel _lblLack = null!;

    Letter letter = new([]);
    /// <summary>What the chips show; they are made anew only when it changes.</summary>
    List<string>? shown;
    Action<List<string>, string, string>? eventSend;

    static List<Letter> Begun => DataManager.instance!.mLetters;

    List<string> _to_Ids
    {
        get => letter.To;
        set => letter.To = value;
    }

    string Subject => _inputSubject.Value ?? "";
    string Contents => _inputContents.Value ?? "";

    public void SetMail(Action<List<string>, string, string> eventSend) => this.eventSend = eventSend;

    /// <summary>The letter is on its way, and the form is empty. One that was begun before waits for the next visit.</summary>
    public void InitCompose()
    {
        Begun.Remove(letter);
        Show(new([]));
    }

    /// <summary>Shows the letter that was begun for these lords, or a new one. Without names it is the one written last.</summary>
    public void SetRecipients(List<string> names)
    {
        Begun.RemoveAll(static one => one.IsUntouched);
        Show(Begun.FindLast(one => names.Count == 0 || one.IsFor(names)) ?? new(names));
    }

    void Show(Letter one)
    {
        letter = one;
        Begun.Remove(letter);
        Begun.Add(letter);
        _inputSubject.Set(letter.Subject, notify: false);
        _inputContents.Set(letter.Contents, notify: false);
    }

    protected override void OnRefresh()
    {
        string? lack = _to_Ids.Count == 0 ? "mail_lacks_name" : _to_Ids.Distinct().Count() > LetterRules.MostRecipients ? "mail_too_many"
            : PlayerText.Line(Subject).Length == 0 ? "mail_lacks_subject" : Contents.Length == 0 ? "mail_lacks_text" : null;
        (_btnSendMail.isEnabled, _lblLack.Text) = (lack == null, lack == null ? "" : Game.Text(lack, LetterRules.MostRecipients));
        // A scroll view takes the touches of what it covers.
        (_goNobody.Active, _scrollNames.Node.Active) = (_to_Ids.Count == 0, _to_Ids.Count > 0);
        if (shown?.SequenceEqual(_to_Ids) == true) return;
        bool more = shown?.Count < _to_Ids.Count;
        shown = [.. _to_Ids];
        _wrapGrid.ClearChildren();
        foreach (string name in shown) Stage.Templates.Create<UIMailRecipient>("UIMailRecipient", _wrapGrid)?.SetRecipient(name, () => Remove(name));
        StartRoutine(coShowNames(more));
    }

    /// <summary>Whoever was added last is in sight.</summary>
    IEnumerator<Wait> coShowNames(bool last)
    {
        yield return Wait.FrameEnd;
        _scrollNames.SetDragAmount(0, last ? 1 : 0);
    }

    public void OnChangeText()
    {
        (letter.Subject, letter.Contents) = (Subject, Contents);
        Stage.Refresh();
    }

    void Remove(string name)
    {
        _to_Ids = [.. _to_Ids];
        _to_Ids.Remove(name);
    }

    public void OnClickRecipient()
    {
        var search = Stage.Templates.Create<Panel_MailCompose>("Panel_MailCompose", SceneBase.FindInstantPanel());
        search?.SetMailList(_to_Ids, name =>
        {
            _to_Ids = [.. _to_Ids, name];
            search.OnClose();
        });
    }

    public void OnClickFriend() => Stage.Templates.Create<Panel_MailRecipient>("Panel_MailRecipient", SceneBase.FindInstantPanel())
        ?.SetEventConfirm(_to_Ids, names => _to_Ids = names);

    /// <summary>The form keeps everything until the letter is on its way.</summary>
    public void OnClickSend() => eventSend?.Invoke([.. _to_Ids], Subject, Contents);
}

/// <summary>One recipient, and a way to take him off.</summary>
public sealed class UIMailRecipient : Component
{
    [FromTemplate] UILabel _lblName = null!, _lblInitial = null!;

    Action? eventDelete;

    /// <param name="name">Its first letter stands in the wax.</param>
    public void SetRecipient(string name, Action eventDelete)
    {
        (_lblName.Text, this.eventDelete) = (Tags.Escape(name), eventDelete);
        _lblInitial.Text = Tags.Escape(StringInfo.GetNextTextElement(name).ToUpperInvariant());
    }

    public void OnClickDelete() => eventDelete?.Invoke();
}
