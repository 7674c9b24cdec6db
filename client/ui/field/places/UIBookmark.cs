/*
 * Fills one row from a bookmark and passes its clicks on to whoever made the row. SetBookMark
 * writes the values and SetEvent stores the five actions; until then a click does nothing. The two
 * toggles share a group and show which of the two kinds the bookmark is.
 */
namespace Tavrin;

/// <summary>One marked place: what it is called, where it lies, and whether a friend or an enemy is there.</summary>
public sealed class UIBookmark : Component
{
    [FromTemplate] UISprite _sprMark = null!;
    [FromTemplate] PlacePicture _picture = null!;
    [FromTemplate] UILabel _lblName = null!, _lblContinent = null!, _lblX = null!, _lblY = null!;
    [FromTemplate] UIToggle _toggleLike = null!, _toggleEnemy = null!;

    ulong _bookmark_uid;
    Action? eventGoto, eventDelete, eventLike, eventEnemy, eventNameChange;

    /// <param name="group">A number that no other row's pair of toggles has.</param>
    public UIBookmark SetBookMark(BOOKMARK_CATERGORY bookmarkType, ulong bookmark_uid, LOCATION_INFO location, string bookmarkName, int group)
    {
        // Whatever is not in the enemy category is shown as liked.
        bool enemy = bookmarkType == BOOKMARK_CATERGORY.BOOKMARK_CATERGORY_ENEMY;
        _bookmark_uid = bookmark_uid;
        // Only the label gets the escaped name. The picture needs the plain one, because
        // UIMarchTarget.CodeOf compares it with the game's own texts.
        _lblName.Text = Tags.Escape(bookmarkName);
        (_toggleLike.Group, _toggleEnemy.Group) = (group, group);
        // Filling the row is no choice of the player's, so both toggles are set without a
        // notification.
        _toggleLike.Set(!enemy, notify: false);
        _toggleEnemy.Set(enemy, notify: false);
        _picture.Show(bookmarkName);
        _sprMark.SpriteName = enemy ? "mark e" : "mark l";
        _lblContinent.Text = location.empire_code.ToString();
        _lblX.Text = location.tile_x.ToString();
        _lblY.Text = location.tile_y.ToString();
        return this;
    }

    public void SetEvent(Action goTo, Action delete, Action like, Action enemy, Action nameChange) =>
        (eventGoto, eventDelete, eventLike, eventEnemy, eventNameChange) = (goTo, delete, like, enemy, nameChange);

    public void OnClickGoto() => eventGoto?.Invoke();
    public void OnClickDelete() => eventDelete?.Invoke();
    public void OnClickNameUpdate() => eventNameChange?.Invoke();

    public void OnClickLike()
    {
        // Only a toggle that is on reports. When the pair switches over, the one that goes off
        // stays silent and the owner hears of the new choice alone.
        if (_toggleLike.Value) eventLike?.Invoke();
    }

    public void OnClickEnemy()
    {
        if (_toggleEnemy.Value) eventEnemy?.Invoke();
    }
}
