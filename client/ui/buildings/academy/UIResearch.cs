namespace Tavrin;

/// <summary>One research of the tree: its picture, grey until what it needs is learned, and how far it is learned.</summary>
public sealed class UIResearch : Component
{
    /// <summary>Takes the row of the learned level, the row to learn next, what is learned, and the cell.</summary>
    public delegate void ClickResearch(DesignRow? curData, DesignRow? nextData, RESEARCH_INFO? info, UIResearch cell);

    [FromTemplate] UISprite _sprIcon = null!;
    [FromTemplate] UILabel _lblCurLevel = null!;
    [FromTemplate] UILabel _lblCurName = null!;

    DesignRow? _Curdata, _Nextdata;
    RESEARCH_INFO? _ResearchInfo;
    ClickResearch? eventClick;

    public void SetResearchInfo(DesignRow? curData, DesignRow? nextData, RESEARCH_INFO? ResearchInfo, ClickResearch? eventClick)
    {
        (_Curdata, _Nextdata, _ResearchInfo, this.eventClick) = (curData, nextData, ResearchInfo, eventClick);
        _lblCurLevel.Text = $"{ResearchInfo?.research_level ?? 0}/{nextData?.Int("maxlevel")}";
        _lblCurName.Node.Active = false;
    }

    /// <param name="isAll">Everything it needs is learned.</param>
    public void SetSprite(string spritename, bool isAll)
    {
        _sprIcon.Atlas = GameManagerContainer.Instance.ResourceManager.LoadResarchAtlas();
        _sprIcon.SpriteName = spritename;
        _sprIcon.GrayScale(!isAll);
    }

    public void OnClickSelect() => eventClick?.Invoke(_Curdata, _Nextdata, _ResearchInfo, this);
}
