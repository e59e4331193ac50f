namespace Lanternwood.Engine;

/// <summary>Tells all listeners of an event, whatever goes wrong with one of them.</summary>
internal static class Listeners {
    public static void Raise(this Action? listeners, string where = "") {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners)) {
            try { listener(); }
            catch (Exception error) { Log.Exception(error, where); }
        }
    }

    public static void Raise<T>(this Action<T>? listeners, T news, string where = "") {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners)) {
            try { listener(news); }
            catch (Exception error) { Log.Exception(error, where); }
        }
    }
}
