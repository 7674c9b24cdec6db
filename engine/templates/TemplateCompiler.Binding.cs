/*
 * Turns handler texts and marked fields of a template into steps of the plan. Names are resolved
 * once, while compiling, to the index of an object and of a component in its Types; the steps then
 * run on a TemplateCopy and use these numbers. Types must therefore keep its order once a step is
 * made. A needed name that leads nowhere goes to errors with its line, and compiling carries on.
 */
using System.Reflection;

namespace Engine;

/// <summary>Handlers by method name, and fields marked with <see cref="FromTemplateAttribute"/>.</summary>
internal sealed partial class TemplateCompiler
{
    /// <summary>
    /// Its cache is not made for several threads, so IsRequired locks this very object around each
    /// use.
    /// </summary>
    private static readonly NullabilityInfoContext s_nullability = new();

    /// <summary>"OnClickTab(2)", "_tween.PlayForward", or several with commas between.</summary>
    private void SetHandlers(int index, int component, PropertyInfo list, string text, TemplateLine line)
    {
        foreach (string one in SplitOutsideBrackets(text))
        {
            int open = one.IndexOf('(');
            string name = open < 0 ? one : one[..open];
            // "OnClickTab(2)" gives the name OnClickTab and the one value 2. Empty values are
            // dropped, so "Close()" hands over none, just as "Close" does.
            string[] given = open < 0 ? [] : one[(open + 1)..].TrimEnd(')').Split(',', StringSplitOptions.RemoveEmptyEntries);
            if (FindHandler(index, name) is not var (owner, part, method))
            {
                errors.Add(line.Error($"no class around {line.Name ?? line.Type} has a method {name}"));
                continue;
            }
            var takes = method.GetParameters();
            if (given.Length > takes.Length)
            {
                errors.Add(line.Error($"{name} takes {takes.Length} values"));
                continue;
            }
            var arguments = new Func<TemplateCopy, object?>[given.Length];
            // When Argument returns null it has already reported the error; a getter of null fills
            // the gap, so that the other values are still checked.
            for (int i = 0; i < given.Length; i++)
                arguments[i] = Argument(index, takes[i].ParameterType, given[i].Trim(), line) ?? (static _ => null);
            _plan.Steps.Add(copy =>
            {
                var values = arguments.Length == 0 ? [] : new object?[arguments.Length];
                // Nodes and components are fetched anew, since each copy has its own; a converted
                // value was made once and is shared by the copies.
                for (int i = 0; i < values.Length; i++) values[i] = arguments[i](copy);
                ((UIHandlers)list.GetValue(copy.Components[index][component])!).Add(new UIHandler(copy.Components[owner][part], method, values));
            });
        }
    }

    private Func<TemplateCopy, object?>? Argument(int index, Type type, string text, TemplateLine line)
    {
        if (type == typeof(Node) || typeof(Component).IsAssignableFrom(type))
        {
            if (FindObject(text, index, type) is >= 0 and int at) return Getter(at, type);
            errors.Add(line.Error($"there is no {type.Name} called {text}"));
            return null;
        }
        if (TemplateValues.TryConvert(type, text, out object? value)) return _ => value;
        errors.Add(line.Error($"\"{text}\" is no {type.Name}"));
        return null;
    }

    /// <summary>
    /// The depth of brackets decides: in "A(1,2),B" the comma at 3 has depth 1 and is passed over,
    /// the one at 6 splits off "A(1,2)"; "B" follows after the loop.
    /// </summary>
    private static IEnumerable<string> SplitOutsideBrackets(string text)
    {
        int start = 0, depth = 0;
        for (int i = 0; i < text.Length; i++)
        {
            if (text[i] == '(') depth++;
            else if (text[i] == ')') depth--;
            else if (text[i] == ',' && depth == 0)
            {
                yield return text[start..i].Trim();
                start = i + 1;
            }
        }
        yield return text[start..].Trim();
    }

    /// <summary>The nearest class of the game at or above the object that has the method; "name.Method" asks one object.</summary>
    private (int, int, MethodInfo)? FindHandler(int index, string name)
    {
        int dot = name.IndexOf('.');
        if (dot > 0)
        {
            // An object asked by name may answer with a method of the engine's own classes; the
            // climb below passes over these.
            int at = FindObject(name[..dot], index, null);
            return at < 0 ? null : FindMethod(at, name[(dot + 1)..], true);
        }
        for (int i = index; i >= 0; i = _plan.Objects[i].Parent) if (FindMethod(i, name, false) is { } found) return found;
        return null;
    }

    private (int, int, MethodInfo)? FindMethod(int index, string name, bool ofToolkit)
    {
        var types = _plan.Objects[index].Types;
        // Goes from the end, so the last component wins. What counts is the class that declares
        // the method, not the one that inherits it.
        for (int c = types.Count - 1; c >= 0; c--)
            if (UIHandler.FindMethod(types[c], name) is { } m && (ofToolkit || m.DeclaringType!.Assembly != typeof(Component).Assembly)) return (index, c, m);
        return null;
    }

    private void Bind(int index, int component)
    {
        // Goes up class by class because reflection does not return the private fields of a base
        // class; DeclaredOnly keeps inherited ones from being bound twice.
        for (var t = _plan.Objects[index].Types[component]; t != null && t != typeof(Component); t = t.BaseType)
            foreach (var f in t.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (f.GetCustomAttribute<FromTemplateAttribute>() is { } a) Bind(index, component, f, a.Name ?? f.Name);
    }

    private void Bind(int index, int component, FieldInfo field, string name)
    {
        var type = field.FieldType;
        var item = type.IsArray ? type.GetElementType()! : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>)
            ? type.GetGenericArguments()[0] : null;
        if (item != null)
        {
            BindMany(index, component, field, name, item);
            return;
        }
        if (!IsBindable(type)) return;
        int to = _plan.Find(name, index, type);
        if (to < 0)
        {
            // A key of the field's own name on the line counts as filling it, so no child is
            // missed.
            if (_plan.Objects[index].Line.Has(field.Name)) return;
            if (IsRequired(field)) errors.Add(_plan.Objects[index].Line.Error($"{field.DeclaringType!.Name} needs a {type.Name} called {name}"));
            return;
        }
        var get = Getter(to, type);
        _plan.Steps.Add(copy => field.SetValue(copy.Components[index][component], get(copy)));
    }

    private void BindMany(int index, int component, FieldInfo field, string name, Type item)
    {
        if (!IsBindable(item)) return;
        // The search stops at the first gap: with tab0, tab1 and tab3 the field gets two.
        var found = new List<Func<TemplateCopy, object>>();
        while (_plan.Find(name + found.Count, index, item) is >= 0 and int at) found.Add(Getter(at, item));
        if (found.Count == 0 && IsRequired(field))
            errors.Add(_plan.Objects[index].Line.Error($"{field.DeclaringType!.Name} needs {item.Name}s called {name}0 and so on"));
        bool array = field.FieldType.IsArray;
        // Runs even when none was found, so that an optional field holds an empty array or list
        // instead of null. Each copy gets its own.
        _plan.Steps.Add(copy =>
        {
            var items = Array.CreateInstance(item, found.Count);
            for (int i = 0; i < found.Count; i++) items.SetValue(found[i](copy), i);
            // As items is declared an Array, it goes in as one argument, the sequence that the
            // List constructor copies.
            field.SetValue(copy.Components[index][component], array ? items : Activator.CreateInstance(field.FieldType, items));
        });
    }

    /// <summary>Other marked fields take their value from the line alone.</summary>
    private static bool IsBindable(Type t) => t == typeof(Node) || typeof(Component).IsAssignableFrom(t) || t.IsInterface;

    private static bool IsRequired(FieldInfo f)
    {
        lock (s_nullability) return s_nullability.Create(f).WriteState != NullabilityState.Nullable;
    }
}
