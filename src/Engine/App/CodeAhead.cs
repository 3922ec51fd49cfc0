using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Compiles code before its first call, so that no frame waits for the compiler.</summary>
public static class CodeAhead
{
    private const BindingFlags Declared =
        BindingFlags.DeclaredOnly | BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static bool s_hasBegun;

    /// <summary>
    /// Everything in some assemblies, on a thread of its own. Only the first call does anything, and none while the clock is stepped:
    /// nobody waits for a frame then.
    /// </summary>
    /// <param name="first">the namespace to begin with, and those within</param>
    public static void Begin(string first, params Assembly[] assemblies)
    {
        if (s_hasBegun || Loop.IsStepped) return;
        s_hasBegun = true;
        new Thread(() => Compile(assemblies.SelectMany(static assembly => assembly.GetTypes())
            .OrderBy(type => type.Namespace?.StartsWith(first, StringComparison.Ordinal) is not true)))
        {
            Name = "Code ahead",
            IsBackground = true,
            Priority = ThreadPriority.BelowNormal,
        }.Start();
    }

    /// <summary>What is generic is left out: nobody knows in advance which types it will be used with.</summary>
    public static void Compile(IEnumerable<Type> types)
    {
        foreach (Type type in types)
        {
            // A delegate has methods that no system supports any more.
            if (type.ContainsGenericParameters || type.IsAssignableTo(typeof(Delegate))) continue;
            foreach (MethodBase method in type.GetMembers(Declared).OfType<MethodBase>())
                if (!method.IsAbstract && !method.ContainsGenericParameters) RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
    }
}
