namespace Tests.Content;

public class TemplateContentTests
{
    /// <summary>Every name in every template of the game exists: classes, keys, fields, handlers, pictures. What stands on the map has one.</summary>
    [Fact]
    public void Templates_are_sound()
    {
        TemplateStore.Know(System.Reflection.Assembly.Load("Client"));
        var pictures = Bake.Registry.Artists.SelectMany(static a => a.Drawings()).Select(static d => d.Name).ToHashSet();
        var stage = new Stage();
        stage.Templates.ReadFrom(Path.Combine(new Bake.Repository().Root, "content/templates"));
        var errors = TemplateLint.Check(stage.Templates, (kind, name) => kind != AssetKind.Image || pictures.Contains(name));
        Assert.True(errors.Count == 0, string.Join('\n', errors));
        Assert.All(Tavrin.DataManager.FieldObjects, one => Assert.True(stage.Templates.Has(one.Name), one.Name));
    }
}
