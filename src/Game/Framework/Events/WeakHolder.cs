namespace Lanternwood.Game;

/// <summary>
/// A weak reference to the owner of a call or a listener. Without an owner it never expires.
/// </summary>
public readonly struct WeakHolder(object? target) {
    private readonly WeakReference<object>? reference = target is null ? null : new(target);

    public bool IsNobody => reference is null;

    /// <summary>Collected, or destroyed with its scene.</summary>
    public bool IsGone => reference is not null && Target is null;

    public object? Target => reference is not null && reference.TryGetTarget(out object? found) && found is not Thing { Gone: true } ? found : null;
}
