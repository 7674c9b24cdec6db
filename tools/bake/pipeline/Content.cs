using Engine;

namespace Bake;

/// <summary>One asset that is no picture: a text, a table, a sound, a template.</summary>
/// <param name="Bundle">Such as "textdata.bndl"; see <see cref="Repository.BuiltIn"/> for what comes with the program.</param>
public sealed record Asset(string Bundle, AssetKind Kind, string Name, Func<byte[]> Make);

/// <summary>A family of assets, made again only when a file under its sources has changed.</summary>
public interface IContent
{
    /// <summary>Folders or files from the root of the repository: the code that makes these assets and what it reads.</summary>
    IEnumerable<string> Sources { get; }

    /// <param name="root">The root of the repository, to read content/ from.</param>
    IEnumerable<Asset> Assets(string root);
}
