namespace Tavrin;

/// <summary>Marks a place of the map, as a friend's or an enemy's.</summary>
public sealed class Panel_BookmarkAdd : Panel_Base
{
    [FromTemplate] UILabel _lblLoactionName = null!, _lblPosition = null!;
    [FromTemplate] PlacePicture _picture = null!;
    [FromTemplate] UIToggle _toggleLike = null!;

    string _locationName = "";
    LOCATION_INFO? _location;

    /// <param name="location">As the map draws it.</param>
    public void SetBookmarkAdd(string locationName, LOCATION_INFO location)
    {
        // Kept as the server names it, so that it still fits after a move to another continent.
        location = DataManager.instance!.ToContinent(location);
        (_locationName, _location) = (locationName, location);
        _lblLoactionName.Text = Tags.Escape(locationName);
        _picture.Show(locationName);
        _lblPosition.Text = $"C:{location.empire_code} {Common.ConvertLocation(location.tile_x, location.tile_y)}";
    }

    protected override void OnStart()
    {
        base.OnStart();
        Show(true, false, true, null);
    }

    public void OnClickBookmarkAdd()
    {
        var category = _toggleLike.Value ? BOOKMARK_CATERGORY.BOOKMARK_CATERGORY_FRIEND : BOOKMARK_CATERGORY.BOOKMARK_CATERGORY_ENEMY;
        Ask<ADD_BOOKMARK_RES>(new ADD_BOOKMARK_REQ { category = (int)category, location = _location, name = _locationName }, _ => OnClose());
    }
}
