/*
 * Searches the client's sources with a regular expression for template names written as string
 * literals, and compares these names, and the folders of the client's classes, with the .ui files
 * under content/templates. Both tests share the map of templates, whose keys are file names
 * without extension.
 */
using System.Text.RegularExpressions;
using Bake;

namespace Tests.Content;

/// <summary>The client asks for screens and rows by name, which no compiler checks.</summary>
public partial class NameTests
{
    private static readonly string s_root = new Repository().Root;
    /// <summary>
    /// Two templates of one name in different folders would throw here and fail both tests.
    /// </summary>
    private static readonly Dictionary<string, string> s_templates =
        Directory.GetFiles(Path.Combine(s_root, "content/templates"), "*.ui", SearchOption.AllDirectories)
            .ToDictionary(f => Path.GetFileNameWithoutExtension(f), f => f);

    [Fact]
    public void Every_template_the_client_names_is_there()
    {
        var missing = from file in Directory.GetFiles(Path.Combine(s_root, "client"), "*.cs", SearchOption.AllDirectories)
                      from Match match in Asked().Matches(File.ReadAllText(file))
                      let name = match.Groups["name"].Value
                      where !s_templates.ContainsKey(name)
                      select $"{Path.GetRelativePath(s_root, file)}: {name}";
        Assert.Empty(missing.Distinct());
    }

    /// <summary>Whoever finds a screen's class finds its template by the same way.</summary>
    [Fact]
    public void A_template_lies_where_its_class_does()
    {
        // Foo.cs and Foo.Part.cs count as one class Foo, and the folder of the first file found
        // stands for it.
        var classes = Directory.GetFiles(Path.Combine(s_root, "client"), "*.cs", SearchOption.AllDirectories).GroupBy(f => Path.GetFileName(f).Split('.')[0])
            .ToDictionary(g => g.Key, g => Path.GetRelativePath(Path.Combine(s_root, "client"), Path.GetDirectoryName(g.First())!));
        // A class in ui/hud has its home in hud; the dot in the pattern matches either path
        // separator.
        var strayed = from template in s_templates
                      where classes.ContainsKey(template.Key)
                      let folder = Path.GetRelativePath(Path.Combine(s_root, "content/templates"), Path.GetDirectoryName(template.Value)!)
                      let home = Regex.Replace(classes[template.Key], "^ui.", "")
                      where folder != home && folder is not ("shared" or "fieldobjects.bndl")
                      select $"{template.Key} lies in {folder}, its class in {home}";
        Assert.Empty(strayed);
    }

    /// <summary>
    /// A name followed by a plus sign is skipped, since it is only the beginning of one.
    /// </summary>
    [GeneratedRegex("""(?:Create|CreatePopUp|CreatePushBackPopUp2?|CreateBack|Show|Has|(?<!GameWindow\.)Open|Instant|Piece)"""
        + """(?:<[\w.]+>)?\(\s*"(?<name>[A-Za-z]\w+)"(?!\s*\+)""")]
    private static partial Regex Asked();
}
