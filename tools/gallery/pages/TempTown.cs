/*
 * Draws the town as a still picture straight from the position table. Draw sets up a camera, steps
 * the stage five times, enables the buttons it finds, then lays sixteen ground layers and one icon
 * per chosen plot through the local Put. ScriptManager.instance must already hold its tables.
 */
using Engine;
using Rules;
using Tavrin;

namespace Gallery;

public static class TempTown
{
    public static void Draw(Stage stage)
    {
        
        var camera = stage.NewNode("Camera");
        camera.Tag = "MainCamera";
        camera.LocalPosition = new(15.5f - 0, -20.2f, -20);
        camera.Add<Camera>().OrthographicSize = 7.2f;
        for (int i = 0; i < 5; i++) stage.Step(0.02f);
        foreach (var b in stage.FindAll<UIButton>()) b.isEnabled = true;
        void Put(string name, float x, float y, int order, float scale = 1)
        {
            var n = stage.NewNode(name);
            n.LocalPosition = new(x, y, 0);
            var s = n.Add<WorldSprite>();
            s.PictureName = name;
            s.SortingOrder = order; n.LocalScale = new(scale, scale, 1);
        }
        for (int i = 0; i < 16; i++) Put($"Layer {i + 1}", 10.24f * (i % 4), -10.24f * (i / 4), 0, i == 3 ? 1 : 2);
        int[] inner = [40100102, 40100201, 40100202, 40100203, 40100106, 40100107, 40100104, 40100110, 40100105, 40100103, 40100201, 40100203, 40100108, 40100109, 40100201], outer = [40100301, 40100302, 40100303, 40100304];
        foreach (var row in ScriptManager.instance!.mData[Tables.Position].Rows.Where(r => r.Int("code") is > 0 and < 200).OrderBy(r => r.Int("y")))
        {
            int code = row.Int("code");
            // Plot 5 takes inner[3] and plot 30 takes outer[70 % 4], which is outer[2].
            int building = code switch { 1 => 40100101, 27 => 40100111, < 27 => inner[(code - 2) % inner.Length], _ => outer[(code * 7 / 3) % 4] };
            int st = building == 40100101 ? 9 : 1 + (code + 2) % 4;
            // Table y is negated for the stage and also sets the order, so a lower plot covers a
            // higher one: (612, 712) lands at (1, -2) with order 722.
            Put($"icon_{building}_{st}", (row.Int("x") - 512) / 100f, -(row.Int("y") - 512) / 100f, 10 + row.Int("y"));
        }
    }
}
