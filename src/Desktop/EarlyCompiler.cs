using System.Reflection;
using System.Runtime.CompilerServices;

namespace Lanternwood.Desktop;

/// <summary>
/// Has the runtime compile the game's methods while the title stands, so that no frame of the menu or a battle waits for their first call.
/// </summary>
internal static class EarlyCompiler {
    private const BindingFlags Own =
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>On a thread of its own, one assembly after the other.</summary>
    public static void Start(params Assembly[] assemblies) {
        var thread = new Thread(() => {
            foreach (var type in assemblies.SelectMany(static assembly => assembly.GetTypes())) {
                if (!type.ContainsGenericParameters) Compile(type);
            }
        });
        thread.IsBackground = true;
        thread.Start();
    }

    private static void Compile(Type type) {
        foreach (var method in type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own))) {
            if (method.IsAbstract || method.ContainsGenericParameters) continue;
            try { RuntimeHelpers.PrepareMethod(method.MethodHandle); }
            catch (Exception) { } // A method of another system's library, say: no matter unless somebody calls it.
        }
    }
}
