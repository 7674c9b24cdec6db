namespace Engine;

/// <summary>Checks templates without opening them: types, keys, bound fields, handlers, and what they name.</summary>
public static class TemplateLint
{
    /// <param name="exists">Whether an asset is there: Image for pictures, Text for text keys, Sound for sounds. None checks no assets.</param>
    public static List<TemplateError> Check(TemplateStore store, Func<AssetKind, string, bool>? exists = null)
    {
        var errors = new List<TemplateError>();
        store.Styles(errors);
        foreach (string name in store.Names.Where(n => !store.IsPart(n)).Order(StringComparer.Ordinal))
        {
            var uses = new TemplateUses();
            if (store.Compile(name, errors, uses) == null) errors.Add(new(name + ".ui", 1, "the template is empty"));
            if (exists == null) continue;
            foreach (var (kind, asset, line) in uses.All)
                if (!exists(kind, asset)) errors.Add(line.Error($"there is no {kind.ToString().ToLowerInvariant()} {asset}"));
        }
        return errors.Distinct().ToList();
    }
}
