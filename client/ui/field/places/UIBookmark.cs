namespace Tavrin;

/// <summary>One marked place: what it is called, where it lies, and whether a friend or an enemy is there.</summary>
public sealed class UIBookmark : Component
{
    [FromTemplate] UISprite _sprMark = null!, _sprLand = null!;
    [FromTemplate] UITexture _texPlace = null!;
    [FromTemplate] UILabel _lblName = null!, _lblContinent = null!, _lblX = null!, _lblY = null!;
    [FromTemplate] UIToggle _toggleLike = null!, _toggleEnemy = null!;

    ulong _bookmark_uid;
    Action? eventGoto, eventDelete, eventLike, eventEnemy, eventNameChange;

    /// <param name="group">A number that no other row's pair of toggles has.</param>
    public UIBookmark SetBookMark(BOOKMARK_CATERGORY bookmarkType, ulong bookmark_uid, LOCATION_INFO location, string bookmarkName, int group)
    {
        bool enemy = bookmarkType == BOOKMARK_CATERGORY.BOOKMARK_CATERGORY_ENEMY;
        _bookmark_uid = bookmark_uid;
        _lblName.Text = Tags.Escape(bookmarkName);
        (_toggleLike.Group, _toggleEnemy.Group) = (group, group);
        _toggleLike.Set(!enemy, notify: false);
        _toggleEnemy.Set(enemy, notify: false);
        int code = UIMarchTarget.CodeOf(bookmarkName);
        (_texPlace.MainTexture, _sprLand.SpriteName) = (Common.GetFieldTexture(code, LookOf(bookmarkName)), UIMarchTarget.LandOf(code));
        _sprMark.SpriteName = enemy ? "mark e" : "mark l";
        _lblContinent.Text = location.empire_code.ToString();
        _lblX.Text = location.tile_x.ToString();
        _lblY.Text = location.tile_y.ToString();
        return this;
    }

    /// <summary>Nobody knows how far a lord has come since, but his castle should look different from his neighbour's.</summary>
    static int LookOf(string name) => 1 + name.Sum(static c => c) % BuildingCode.MaxLevel;

    public void SetEvent(Action goTo, Action delete, Action like, Action enemy, Action nameChange) =>
        (eventGoto, eventDelete, eventLike, eventEnemy, eventNameChange) = (goTo, delete, like, enemy, nameChange);

    public void OnClickGoto() => eventGoto?.Invoke();
    public void OnClickDelete() => eventDelete?.Invoke();
    public void OnClickNameUpdate() => eventNameChange?.Invoke();

    public void OnClickLike()
    {
        if (_toggleLike.Value) eventLike?.Invoke();
    }

    public void OnClickEnemy()
    {
        if (_toggleEnemy.Value) eventEnemy?.Invoke();
    }
}
