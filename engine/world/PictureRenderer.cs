namespace Engine;

/// <summary>Draws with a picture that is named and looked up in a bundle, or given as it is.</summary>
public abstract class PictureRenderer : Renderer
{
    private string _name = "";
    private string? _bundle;
    private Picture? _picture;
    private bool _given;
    private int _lookedIn = -1;

    /// <summary>Exact name of the picture; an unknown one counts as none until a bundle brings it.</summary>
    [AssetName(AssetKind.Image)]
    public string PictureName
    {
        get => _name;
        set
        {
            if (_name == value && !_given) return;
            _name = value;
            _given = false;
            Rebuild();
        }
    }

    /// <summary>Where the name is looked up; none searches all bundles.</summary>
    public string? Bundle
    {
        get => _bundle;
        set
        {
            if (_bundle == value) return;
            _bundle = value;
            Rebuild();
        }
    }

    /// <summary>The picture itself; set it for pictures that have no name, such as downloaded ones.</summary>
    public Picture? Picture
    {
        get
        {
            if (_given || _picture != null || _name.Length == 0 || _lookedIn == Stage.Assets.Version) return _picture;
            _lookedIn = Stage.Assets.Version;
            _picture = Stage.Assets.Picture(_name, _bundle);
            if (_picture == null) Log.Once($"there is no picture called \"{_name}\"");
            else PictureChanged();
            return _picture;
        }
        set
        {
            _given = true;
            _name = value?.Name ?? "";
            _picture = value;
            PictureChanged();
        }
    }

    /// <summary>Looks the picture up again, after a bundle was exchanged.</summary>
    public void Rebuild()
    {
        if (_given) return;
        _picture = null;
        _lookedIn = -1;
        PictureChanged();
    }

    /// <summary>What was computed from the picture no longer holds.</summary>
    protected virtual void PictureChanged() { }
}
