using Rules;

namespace Tavrin;

/// <summary>From tiles to cells of the staggered map, to places in the world, and back.</summary>
public sealed partial class GameFieldManager
{
    public const int MAP_WIDTH = WorldMap.Width, MAP_HEIGHT = WorldMap.Height;

    const float SectionSpan = 20.48f;

    static readonly string[] uppers = Grounds("upper"), lowers = Grounds("lower");

    static string[] Grounds(string half) => [.. Enumerable.Range(1, 4).Select(kind => $"ground_{kind}_{half}")];

    public void ConvertPosDBToTile(int x, int y, out int tileX, out int tileY) => (tileX, tileY) = (x >> 1, mSizeY - 1 - y);

    /// <summary>Two tiles share a cell; this is the one that names it.</summary>
    public void ConvertPosTileToDB(int tileX, int tileY, out int x, out int y) => (x, y) = (2 * tileX + (tileY & 1), mSizeY - 1 - tileY);

    Vector3 CellPosition(int x, int y)
    {
        ConvertPosDBToTile(x, y, out int column, out int row);
        return mTileMap.CellPosition(column, row) + new Vector3(mTileMap.TileSize.X / 2, 0, 0);
    }

    /// <summary>The place of a tile, half a row below the middle of its cell.</summary>
    public Vector3 GetTilePosition(int tileX, int tileY) => CellPosition(tileX, tileY);

    /// <summary>Where an object stands; lower on the screen is nearer.</summary>
    public Vector3 StandingPlace(int x, int y)
    {
        var p = CellPosition(x, y);
        p.Y -= mTileMap.TileSize.Y;
        return p with { Z = Depth * p.Y };
    }

    const float Depth = 0.01f;

    /// <summary>How far back somebody is who stands on the ground. Objects stand below the middle of their cells, castles less so than others.</summary>
    internal static float DepthOf(float y) => Depth * (y - 0.6f);

    /// <summary>The tile on which an object stands that is put down at a point of the world.</summary>
    public void GetTileBelow(Vector3 place, out int x, out int y)
    {
        var (column, row) = mTileMap.CellAt(place + new Vector3(0, mTileMap.TileSize.Y, 0));
        ConvertPosTileToDB(column, row, out x, out y);
    }

    /// <summary>The tile whose cell is seen at a point of the screen.</summary>
    void GetTileAt(Vector2 screen, out int x, out int y)
    {
        var (column, row) = mTileMap.CellAt(_mainCamera.ScreenToPlane(screen));
        ConvertPosTileToDB(column, row, out x, out y);
    }

    public void GetCenterTile(out int x, out int y)
    {
        var (column, row) = mTileMap.CellAt(_mainCamera.Node.Position + new Vector3(0, mTileMap.TileSize.Y, 0));
        ConvertPosTileToDB(column, row, out x, out y);
    }

    /// <summary>Shows a tile in the middle of the view.</summary>
    public void CenterTile(int x, int y)
    {
        Common.CameraMove(GetTilePosition(x, y));
        PopUpManager.ReturnTo(_mainCamera.Node.Position);
    }

    public void CenterMyTile() => CenterTile(Home.tile_x, Home.tile_y);

    /// <summary>Lays the ground around the view. A section keeps its picture, whichever way it is come upon.</summary>
    public void RefreshTileMap()
    {
        for (int i = 0; i < _chunks.Length; i++)
        {
            int column = mCurrentSection.Column - 1 + i % 3, row = mCurrentSection.Row - 1 + i / 3;
            _chunks[i].Node.LocalPosition = new(column * SectionSpan, mSizeY * mTileMap.TileSize.Y - (row + 1) * SectionSpan, 0);
            int kind = (column * 3 + row * 5) & 3;
            (_chunks[i].PictureName, _halves[i].PictureName) = (uppers[kind], lowers[kind]);
        }
    }

    /// <summary>The middle of the view stays on the player's continent and those beside it that are open.</summary>
    void KeepOnLand()
    {
        int left = 0, right = 0, up = 0, down = 0;
        bool IsOpen(int x, int y) => ContinentOf(MapSection.Of(x * MAP_WIDTH, y * MAP_HEIGHT)) is { is_online: 1 };
        while (IsOpen(left - 1, 0)) left--;
        while (IsOpen(right + 1, 0)) right++;
        while (IsOpen(0, up - 1)) up--;
        while (IsOpen(0, down + 1)) down++;
        float width = WorldMap.SectionsAcross * SectionSpan;
        _panAndZoom.Limits = new(left * width, -down * width, (right - left + 1) * width, (down - up + 1) * width);
    }
}
