namespace Lanternwood.Game;

/// <summary>A lower and an upper bound, both included; one below 0 is no bound.</summary>
public readonly record struct Limits<T>(T Lower, T Upper) where T : struct, INumber<T> {
    public static Limits<T> None => new(-T.One, -T.One);

    public bool HasBound => Lower >= T.Zero || Upper >= T.Zero;

    public bool Allows(T value) => (Lower < T.Zero || value >= Lower) && (Upper < T.Zero || value <= Upper);
}
