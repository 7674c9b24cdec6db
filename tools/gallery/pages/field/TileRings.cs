/*
 * Lays out eight map things in two rows of four and opens the ring of actions over each. Show
 * starts the sample game on a bare scene, and it has to come before Act, which builds the camera,
 * the ground, the woods and the things in that scene by hand. What differs from thing to thing is
 * its code, its state and its owner.
 */
using Engine;
using Rules;
using Tavrin;
using Tavrin.Packet;

namespace Gallery;

/// <summary>The rings of actions over everything that can be touched on the world map.</summary>
public sealed class TileRings : IPage
{
    public string Name => "field_rings";

    public void Show(Stage stage)
    {
        // The scene builds nothing itself, so the picture holds what Act puts there.
        stage.Scenes.Define("desk", static _ => { });
        SampleGame.Start(stage, "desk");
    }

    public void Act(Robot robot)
    {
        var stage = Game.Stage;
        var camera = stage.NewNode("Camera");
        camera.Tag = "MainCamera";
        camera.LocalPosition = new(0, 0, -20);
        (camera.Add<Camera>().Orthographic, camera.Get<Camera>()!.OrthographicSize) = (true, 6.3f);
        void Put(string picture, float x, float y, string layer)
        {
            var sprite = stage.NewNode("land").Add<WorldSprite>();
            (sprite.PictureName, sprite.SortingLayer, sprite.Node.LocalPosition) = (picture, layer, new(x, y, 0));
        }
        foreach (string half in (string[])["upper", "lower"])
            for (int i = -1; i < 1; i++) Put($"ground_1_{half}", i * 20.48f, -9, "LevelBackGround");
        // The remainder by 11 gives pictures 1, 4, 7, 10, 2, 5, 8, 11, 3 and 6, so no copse comes
        // twice.
        for (int i = 0; i < 10; i++) Put($"copse_{1 + i * 3 % 11}", -11 + i % 5 * 5.6f, i < 5 ? 0.7f : -5.6f, "LevelBackGround");
        var me = DataManager.instance!;
        Marches.Grow(me);
        // Comes after Grow so that this guild stands. The friend below shares its number 5, while
        // the foe has 2.
        me.mMyGuild = new() { guild_uid = 5 };
        DOMINION_BRIEF_INFO mine = new() { uid = me.mUID, name = SampleLords.Player }, friend = new() { uid = 8, name = "Ysolde", guild_uid = 5 },
            foe = new() { uid = 9, name = "Grimwald", guild_uid = 2 };
        (int Code, int State, DOMINION_BRIEF_INFO Who)[] all =
            [(101, 1, foe), (101, 1, friend), (101, 1, mine), (0, 1, new()), (301, 1, new()), (304, 2, mine), (306, 2, foe), (403, 1, new())];
        for (int i = 0; i < all.Length; i++)
        {
            var (code, state, who) = all[i];
            var place = stage.NewNode("place");
            // Four to a row: number 5 stands in the second column of the lower row, at (-2.8, -3).
            place.LocalPosition = new(-8.4f + i % 4 * 5.6f, i < 4 ? 2.6f : -3, 0);
            var thing = place.AddChild("thing").Add<WorldSprite>();
            // Code 304 gives "fo_304"; the three codes named here have pictures outside that
            // pattern.
            thing.PictureName = code switch { 0 => "move_green", 101 => "fo_101_4", 403 => "tex_mo_403", _ => $"fo_{code}" };
            stage.Templates.Create<Panel_popUpEmptyTile>("Panel_popUpEmptyTile", place)!.SetInfo(new()
            { object_code = code, state = state, level = 3, occupy_dominion_info = who, location = new() { tile_x = 200 + i, tile_y = 480 } }, place);
        }
    }
}
