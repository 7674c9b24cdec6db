using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Turns methods into machine code before they run for the first time, on other cores, so that no frame waits for that.</summary>
public static class CodeAhead
{
    /// <summary>What was compiled before it came here costs nothing.</summary>
    public static void Make(params Assembly[] assemblies)
    {
        foreach (var assembly in assemblies) new Thread(() => Make(assembly)) { Name = "code", IsBackground = true, Priority = ThreadPriority.BelowNormal }.Start();
    }

    private static void Make(Assembly assembly)
    {
        const BindingFlags All = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;
        foreach (var type in assembly.GetTypes())
        {
            // Of what is generic nobody knows yet for which types it will be wanted.
            if (type.ContainsGenericParameters || type.IsInterface) continue;
            foreach (var method in type.GetMethods(All).Concat<MethodBase>(type.GetConstructors(All & ~BindingFlags.Static)))
                if (method is { IsAbstract: false, ContainsGenericParameters: false } && method.GetMethodBody() != null) RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
    }
}
