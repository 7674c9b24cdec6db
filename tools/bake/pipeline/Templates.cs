using Engine;

namespace Bake;

/// <summary>
/// The templates. They are built in, except those in a folder named after a bundle, as in
/// content/templates/fieldobjects.bndl/.
/// </summary>
public sealed class Templates : IContent
{
    public IEnumerable<string> Sources => ["content/templates"];

    public IEnumerable<Asset> Assets(string root)
    {
        string folder = Path.Combine(root, "content/templates");
        foreach (string file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
        {
            string top = Path.GetRelativePath(folder, file).Split(Path.DirectorySeparatorChar)[0];
            string bundle = top.EndsWith(".bndl") ? top : Repository.BuiltIn;
            yield return new(bundle, AssetKind.Template, Path.GetFileNameWithoutExtension(file), () => File.ReadAllBytes(file));
        }
    }
}
