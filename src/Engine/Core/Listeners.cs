namespace Lanternwood.Engine;

/// <summary>Calls all listeners of an event; an exception in one is logged and the others still run.</summary>
internal static class Listeners {
    public static void Raise(this Action? listeners, string where = "") {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners)) {
            try { listener(); }
            catch (Exception error) { Log.Exception(error, where); }
        }
    }

    public static void Raise<T>(this Action<T>? listeners, T argument, string where = "") {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners)) {
            try { listener(argument); }
            catch (Exception error) { Log.Exception(error, where); }
        }
    }
}
