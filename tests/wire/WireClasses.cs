/*
 * Finds the message and record classes in the protocol's assembly and fills them with random
 * values for other tests. Messages are recognised by their base class, records by the end of their
 * name. Filled calls itself for lists, arrays and nested records, passing one Random along, so a
 * seed decides the whole object.
 */
using System.Reflection;

namespace Tests.Wire;

/// <summary>Every class that travels, found by reflection, and ways to make filled ones.</summary>
static class WireClasses
{
    public static readonly Type[] Messages = typeof(IProtocol).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(IProtocol))).OrderBy(type => type.Name, StringComparer.Ordinal).ToArray();

    public static readonly Type[] Records = typeof(IProtocol).Assembly.GetTypes()
        .Where(type => type.Name.EndsWith("_INFO", StringComparison.Ordinal)).OrderBy(type => type.Name, StringComparer.Ordinal).ToArray();

    static readonly string[] s_texts = ["", "a", "Ravenhold", "Ærø", "城の町", "👑 crown"];

    /// <summary>
    /// Inherited and static fields are left out. PlainDecoder reads a frame in the order returned
    /// here.
    /// </summary>
    public static FieldInfo[] Fields(Type type) =>
        type.GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly);

    /// <summary>
    /// Going through a delegate lets an exception from Decode surface as itself, where Invoke would
    /// wrap it.
    /// </summary>
    public static int Decode(object target, byte[] frame) =>
        target.GetType().GetMethod("Decode")!.CreateDelegate<Func<byte[], int, int>>(target)(frame, 0);

    public static T Filled<T>(int seed) => (T)Filled(typeof(T), new Random(seed));

    public static object Filled(Type type, Random random)
    {
        if (type == typeof(string)) return s_texts[random.Next(s_texts.Length)];
        if (type == typeof(int)) return random.Next(int.MinValue, int.MaxValue);
        if (type == typeof(uint)) return (uint)random.NextInt64(uint.MaxValue);
        if (type == typeof(long)) return -random.NextInt64();
        // The result is above 2^63, so the top bit is set and a mix-up with signed numbers shows.
        if (type == typeof(ulong)) return ulong.MaxValue - (ulong)random.NextInt64();
        if (type == typeof(float)) return random.NextSingle() * 1000;
        var made = Activator.CreateInstance(type)!;
        if (made is System.Collections.IList list)
        {
            // Makes 0 to 3 items, so empty lists occur too.
            for (int i = random.Next(4); i > 0; i--) list.Add(Filled(type.GenericTypeArguments[0], random));
            return made;
        }
        foreach (var field in Fields(type))
        {
            // An array keeps the length its class gave it; only its elements are replaced.
            if (field.GetValue(made) is Array array)
            {
                for (int i = 0; i < array.Length; i++) array.SetValue(Filled(field.FieldType.GetElementType()!, random), i);
            }
            else field.SetValue(made, Filled(field.FieldType, random));
        }
        return made;
    }
}
