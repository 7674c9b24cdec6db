/*
 * Flattens a tree of template lines into a plan: a list of objects with their component types, and
 * a list of steps that fill in a copy. AddObject walks the tree, Configure turns each object's
 * keys into steps, and Bind runs last, once per component. Steps address nodes and components of a
 * copy by their index in the plan, so entries must not be moved or removed once a step refers to
 * them. Mistakes go into the shared error list and work goes on. Names are resolved and values
 * converted once here, while pictures and "@" texts are fetched each time a step runs.
 */
using System.Reflection;

namespace Engine;

/// <summary>Works a template out: finds classes, properties, handlers and the fields that are bound to children.</summary>
internal sealed partial class TemplateCompiler(List<TemplateError> errors, TemplateUses? uses = null)
{
    private readonly TemplatePlan _plan = new();

    public TemplatePlan Compile(TemplateLine root)
    {
        AddObject(root, -1);
        // Every object must be known before names can refer to it.
        for (int i = 0; i < _plan.Objects.Count; i++) Configure(i);
        for (int i = 0; i < _plan.Objects.Count; i++)
            for (int c = 0; c < _plan.Objects[i].Types.Count; c++) Bind(i, c);
        return _plan;
    }

    private void AddObject(TemplateLine line, int parent)
    {
        // The index is taken before the object is added, so it is the object's own place in the
        // list and the parent index for its children.
        int index = _plan.Objects.Count;
        var o = new TemplateObject(line, parent);
        _plan.Objects.Add(o);
        // An object of unknown type stays in the plan without these components, so its children
        // keep a valid parent and further errors can still be found.
        if (TemplateParts.Components(line) is { } types) o.Types.AddRange(types);
        else errors.Add(line.Error($"there is no type {line.Type}"));
        AddWhatItNeeds(o);
        foreach (var child in line.Children) if (child.Type == "+") AddComponent(o, child);
        // Going depth first puts a parent before its children and keeps everything below an object
        // in one unbroken run. TemplatePlan.Make needs the first, TemplatePlan.Find stops its
        // search by the second.
        foreach (var child in line.Children) if (child.Type != "+") AddObject(child, index);
    }

    /// <summary>A line "+ Class key=value" puts another component on the object above.</summary>
    private void AddComponent(TemplateObject o, TemplateLine line)
    {
        if (line.Name != null && ComponentTypes.Find(line.Name) is { } type) o.Types.Add(type);
        else errors.Add(line.Error($"there is no component {line.Name}"));
    }

    private void Configure(int index)
    {
        var o = _plan.Objects[index];
        _label = o.Has<UILabel>();
        // Of equal keys each one makes a step. Attributes from styles stand first, so the line's
        // own value is set last and wins.
        foreach (var (key, value) in o.Line.Attributes)
        {
            if (IsPlacing(key)) continue;
            if (!SetAny(index, o, Alias(o, key), value)) errors.Add(o.Line.Error($"{o.Line.Type} has no {key}"));
        }
        Place(index, o);
        // Components from "+" lines were appended last, so the first of them sits at the total
        // less their number: with 5 types and 2 valid "+" lines, next starts at 3. The test for a
        // valid line must match the one in AddComponent, or keys land on the wrong component.
        int next = o.Types.Count - o.Line.Children.Count(static c => c.Type == "+" && c.Name != null && ComponentTypes.Find(c.Name) != null);
        foreach (var line in o.Line.Children)
        {
            if (line.Type != "+" || line.Name == null || ComponentTypes.Find(line.Name) is not { } type) continue;
            foreach (var (key, value) in line.Attributes)
                if (!Set(index, next, type, key, value, line)) errors.Add(line.Error($"{line.Name} has no {key}"));
            next++;
        }
    }

    private static string Alias(TemplateObject o, string key) => key switch
    {
        "sprite" when o.Has<UISprite>() => "spriteName",
        "texture" when o.Has<UITexture>() => "mainTexture",
        "size" when o.Has<UILabel>() => "fontSize",
        "lines" when o.Has<UILabel>() => "maxLines",
        _ => key,
    };

    private bool SetAny(int index, TemplateObject o, string key, string value)
    {
        if (key == "enabled")
        {
            // What can be switched off is the button, not its picture.
            int c = o.Types.FindLastIndex(static t => typeof(UIControl).IsAssignableFrom(t));
            // Without a UIControl the index is -1 and the first component is switched instead; an
            // object with no components reports the key as unknown.
            return o.Types.Count > 0 && Set(index, Math.Max(0, c), o.Types[Math.Max(0, c)], key, value, o.Line);
        }
        // The search runs from the last component to the first, so a Button's UIButton is asked
        // before its UISprite.
        for (int c = o.Types.Count - 1; c >= 0; c--) if (Set(index, c, o.Types[c], key, value, o.Line)) return true;
        return false;
    }

    private bool Set(int index, int component, Type type, string key, string text, TemplateLine line)
    {
        if (key == "enabled")
        {
            _plan.Steps.Add(copy => copy.Components[index][component].Enabled = text == "true");
            return true;
        }
        // False means only that this type has no such member, which lets SetAny try the next
        // component. A value that doesn't fit is reported further down and still returns true, so
        // it gives one error and ends the search.
        if (TemplateValues.FindMember(type, key) is not { } member) return false;
        var kind = TemplateValues.TypeOf(member);
        if (kind == typeof(UIHandlers)) SetHandlers(index, component, (PropertyInfo)member, text, line);
        else if (kind == typeof(Node) || typeof(Component).IsAssignableFrom(kind)) SetReference(index, component, member, kind, text, line);
        else if (kind == typeof(Picture))
        {
            uses?.Add(AssetKind.Image, text, line);
            var set = TemplateValues.Setter(member);
            _plan.Steps.Add(copy => set(copy.Components[index][component], copy.Stage.Assets.Picture(text)));
        }
        else if (kind == typeof(string) && text.StartsWith('@') && text.Length > 1) SetText(index, component, member, text[1..], line);
        else SetValue(index, component, member, kind, text, line);
        return true;
    }

    private void SetText(int index, int component, MemberInfo member, string key, TemplateLine line)
    {
        uses?.Add(AssetKind.Text, key, line);
        var set = TemplateValues.Setter(member);
        _plan.Steps.Add(copy => set(copy.Components[index][component], copy.Stage.Localisation.Get(key)));
    }

    private void SetValue(int index, int component, MemberInfo member, Type kind, string text, TemplateLine line)
    {
        if (!TemplateValues.TryConvert(kind, text, out object? value))
        {
            errors.Add(line.Error($"\"{text}\" does not suit {member.Name}"));
            return;
        }
        // Names are noted for checking only after the text has converted; "a,b" counts as two
        // assets.
        if (member.GetCustomAttribute<AssetNameAttribute>() is { } asset)
            foreach (string name in text.Split(',')) uses?.Add(asset.Kind, name, line);
        // A list property without a setter can't be replaced, so the entries are added to the list
        // that the component already holds.
        if (value is List<string> list && member is PropertyInfo { SetMethod: null } shared)
        {
            _plan.Steps.Add(copy => ((List<string>)shared.GetValue(copy.Components[index][component])!).AddRange(list));
            return;
        }
        var set = TemplateValues.Setter(member);
        _plan.Steps.Add(copy => set(copy.Components[index][component], value));
    }

    /// <summary>Names below the object count before those elsewhere in the template.</summary>
    private int FindObject(string name, int near, Type? with) => _plan.Find(name, near, with) is >= 0 and int i ? i : _plan.Find(name, 0, with);

    private void SetReference(int index, int component, MemberInfo member, Type kind, string name, TemplateLine line)
    {
        // The kind narrows the search: an object of the right name but without a fitting component
        // is passed over. Looking from this object down first lets repeated parts, each with a
        // child of the same name, find their own.
        int to = FindObject(name, index, kind);
        if (to < 0)
        {
            errors.Add(line.Error($"there is no {kind.Name} called {name}"));
            return;
        }
        var set = TemplateValues.Setter(member);
        var get = Getter(to, kind);
        _plan.Steps.Add(copy => set(copy.Components[index][component], get(copy)));
    }

    private Func<TemplateCopy, object> Getter(int index, Type kind)
    {
        if (kind == typeof(Node)) return copy => copy.Nodes[index];
        // FindObject has already made sure that a fitting component exists, so the index is not
        // -1. If several fit, the first is taken.
        int c = _plan.Objects[index].Types.FindIndex(kind.IsAssignableFrom);
        return copy => copy.Components[index][c];
    }
}
