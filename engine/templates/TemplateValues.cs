/*
 * Links template text to object members by reflection. FindMember picks the property or field for
 * a key, TypeOf gives the type for which TryConvert parses the text, and Setter returns an action
 * that stores the result on an owner. An unknown member and unreadable text both come back as
 * null, with TryConvert also returning false. The only shared state is the table of easing curves,
 * filled when the class is initialised.
 */
using System.Globalization;
using System.Reflection;

namespace Engine;

/// <summary>Turns the text of a template's value into what a property takes.</summary>
internal static class TemplateValues
{
    /// <summary>
    /// Lookup ignores case, so two Easing fields whose names differ only in case would make
    /// ToDictionary throw and the class fail to initialise.
    /// </summary>
    private static readonly Dictionary<string, Easing> s_curves = typeof(Ease).GetFields(BindingFlags.Public | BindingFlags.Static)
        .Where(static f => f.FieldType == typeof(Easing))
            .ToDictionary(static f => f.Name, static f => (Easing)f.GetValue(null)!, StringComparer.OrdinalIgnoreCase);

    public static bool TryConvert(Type type, string text, out object? value)
    {
        // An int? is parsed as int; the boxed int also unboxes to int? in PropertySetter.
        type = Nullable.GetUnderlyingType(type) ?? type;
        value = null;
        // A branch that cannot read the text leaves null. Enum names match in any case, "center"
        // counts as "centre", and "2" is refused although Enum.TryParse would accept it.
        if (type == typeof(string)) value = text;
        else if (type == typeof(bool)) value = text is "true" or "false" ? text == "true" : null;
        else if (type == typeof(int)) value = int.TryParse(text, NumberStyles.AllowLeadingSign, null, out int i) ? i : ComponentTypes.Number(text);
        else if (type == typeof(float)) value = Numbers(text) is [var f] ? f : null;
        else if (type == typeof(Colour)) value = Colour.TryParse(text, out var c) ? c : null;
        else if (type == typeof(Vector2)) value = Numbers(text) switch { [var a] => new Vector2(a), [var x, var y] => new Vector2(x, y), _ => null };
        else if (type == typeof(Vector3))
            value = Numbers(text) switch
            {
                [var a] => new Vector3(a),
                [var x, var y] => new Vector3(x, y, 0),
                [var x, var y, var z] => new Vector3(x, y, z),
                _ => null,
            };
        else if (type == typeof(Rect)) value = Numbers(text) is [var left, var low, var width, var height] ? new Rect(left, low, width, height) : null;
        else if (type == typeof(Border)) value = ToBorder(text);
        else if (type == typeof(Easing)) value = s_curves.GetValueOrDefault(text);
        else if (type == typeof(TextGradient))
            value = text.Split(',') is [var top, var foot] && Colour.TryParse(top, out var a) && Colour.TryParse(foot, out var b)
                ? new TextGradient(a, b) : null;
        else if (type == typeof(string[])) value = text.Split(',');
        else if (type == typeof(List<string>)) value = text.Split(',').ToList();
        else if (type.IsEnum) value = Enum.TryParse(type, text == "center" ? "centre" : text, true, out object? e) && !char.IsAsciiDigit(text[0]) ? e : null;
        // Null covers an unsupported type as well as bad text; empty text for a string is still a
        // success.
        return value != null;
    }

    /// <summary>One number for all sides, two for the sides and top and bottom, or left, top, right, bottom.</summary>
    public static Border? ToBorder(string text) => Numbers(text) switch
    {
        [var a] => new((int)a, (int)a, (int)a, (int)a),
        [var x, var y] => new((int)x, (int)y, (int)x, (int)y),
        [var left, var top, var right, var bottom] => new((int)left, (int)bottom, (int)right, (int)top),
        _ => null,
    };

    /// <summary>
    /// One bad part makes the whole result null. "64x32" and "64,32" both give [64, 32]; empty text
    /// gives null, as Split returns one empty part that does not parse.
    /// </summary>
    public static float[]? Numbers(string text)
    {
        var parts = text.Split(',', 'x');
        var numbers = new float[parts.Length];
        for (int i = 0; i < parts.Length; i++)
            if (!float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]) || !float.IsFinite(numbers[i])) return null;
        return numbers;
    }

    /// <summary>A public property or field, or a bound one, by its name; the first letter may be small.</summary>
    public static MemberInfo? FindMember(Type type, string key)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        // Climbing type by type lets the most derived declaration win and reaches private fields
        // of base types, which a lookup on the derived type leaves out.
        for (var t = type; t != null && t != typeof(Component) && t != typeof(object); t = t.BaseType)
        {
            foreach (var p in t.GetProperties(own))
                if (Matches(p.Name, key) && (p.SetMethod?.IsPublic == true || p.PropertyType == typeof(UIHandlers) || p.PropertyType == typeof(List<string>)))
                    return p;
            foreach (var f in t.GetFields(own))
                if (Matches(f.Name, key) && (f.IsPublic || f.IsDefined(typeof(FromTemplateAttribute)))) return f;
        }
        return null;
    }

    /// <summary>
    /// The key "spriteName" finds SpriteName, but not the other way round.
    /// </summary>
    private static bool Matches(string name, string key) =>
        name == key || (name.Length == key.Length && char.ToLowerInvariant(name[0]) == key[0] && name.AsSpan(1).SequenceEqual(key.AsSpan(1)));

    public static Type TypeOf(MemberInfo m) => m is PropertyInfo p ? p.PropertyType : ((FieldInfo)m).FieldType;

    public static Action<object, object?> Setter(MemberInfo m) => m is PropertyInfo p
        ? ((PropertySetter)Activator.CreateInstance(typeof(PropertySetter<,>).MakeGenericType(p.DeclaringType!, p.PropertyType))!).For(p)
        : ((FieldInfo)m).SetValue;

    // Reflection would make code of its own for each property, in the very frame that first shows it.
    private abstract class PropertySetter
    {
        public abstract Action<object, object?> For(PropertyInfo property);
    }

    private sealed class PropertySetter<TOwner, TValue> : PropertySetter where TOwner : class
    {
        public override Action<object, object?> For(PropertyInfo property)
        {
            // The owner is the delegate's first argument, so one delegate serves many objects. The
            // property must have a setter, which FindMember does not demand of UIHandlers and
            // List<string>.
            var set = property.SetMethod!.CreateDelegate<Action<TOwner, TValue>>();
            // Unboxing is exact: a boxed int for a float property throws.
            return (owner, value) => set((TOwner)owner, (TValue)value!);
        }
    }
}
