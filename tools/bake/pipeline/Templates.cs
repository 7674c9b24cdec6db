using Engine;

namespace Bake;

/// <summary>
/// Templates and the texts that are needed before any download. They are built in, except those in a folder named
/// after a bundle, as in content/templates/fieldobjects.bndl/.
/// </summary>
public sealed class Templates : IContent
{
    public IEnumerable<string> Sources => ["content/templates", "content/text"];

    public IEnumerable<Asset> Assets(string root) =>
        From(Path.Combine(root, "content/templates"), AssetKind.Template).Concat(From(Path.Combine(root, "content/text"), AssetKind.Text));

    private static IEnumerable<Asset> From(string folder, AssetKind kind)
    {
        if (!Directory.Exists(folder)) yield break;
        foreach (string file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
        {
            string top = Path.GetRelativePath(folder, file).Split(Path.DirectorySeparatorChar)[0];
            string bundle = top.EndsWith(".bndl") ? top : Repository.BuiltIn;
            yield return new(bundle, kind, Path.GetFileNameWithoutExtension(file), () => File.ReadAllBytes(file));
        }
    }
}
