using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Turns methods into machine code before they run for the first time, on other cores, so that no frame waits for that.</summary>
public static class CodeAhead
{
    /// <summary>What was compiled before it came here costs nothing.</summary>
    public static void Make(params Assembly[] assemblies)
    {
        foreach (var assembly in assemblies)
            new Thread(() => Make(assembly)) { Name = "code", IsBackground = true, Priority = ThreadPriority.BelowNormal }.Start();
    }

    private static void Make(Assembly assembly)
    {
        const BindingFlags All = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;
        foreach (var type in assembly.GetTypes())
        {
            // What is generic is made for the types it is used with.
            if (type.ContainsGenericParameters || type.IsInterface) continue;
            foreach (var method in type.GetMethods(All).Concat<MethodBase>(type.GetConstructors(All & ~BindingFlags.Static)))
                if (method is { IsAbstract: false, ContainsGenericParameters: false } && method.GetMethodBody() != null)
                    RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
        MakeGenerics(assembly);
    }

    /// <summary>Every generic method, and method of a generic type, that the assembly calls with types known beforehand.</summary>
    private static unsafe void MakeGenerics(Assembly assembly)
    {
        if (!assembly.TryGetRawMetadata(out byte* start, out int length)) return;
        var metadata = new MetadataReader(start, length);
        foreach (var table in (TableIndex[])[TableIndex.MethodSpec, TableIndex.MemberRef])
            for (int row = 1; row <= metadata.GetTableRowCount(table); row++)
            {
                try { MakeGeneric(assembly.ManifestModule.ResolveMember((int)table << 24 | row)); }
                // Its types depend on who calls it, or it does not exist here: then nobody waits for it.
                catch (Exception e) when (e is ArgumentException or BadImageFormatException or TypeLoadException or MissingMemberException or IOException
                    or NotSupportedException or InvalidOperationException)
                { }
            }
    }

    private static void MakeGeneric(MemberInfo? member)
    {
        if (member is not MethodBase
            {
                IsAbstract: false, ContainsGenericParameters: false,
                DeclaringType: { ContainsGenericParameters: false, IsArray: false } type
            } method)
            return;
        Type[] types = [.. type.GetGenericArguments(), .. method.IsGenericMethod ? method.GetGenericArguments() : []];
        if (types.Length > 0 && method.GetMethodBody() != null) RuntimeHelpers.PrepareMethod(method.MethodHandle, [.. types.Select(static t => t.TypeHandle)]);
    }
}
