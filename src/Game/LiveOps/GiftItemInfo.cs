namespace Lanternwood.Game;

/// <summary>One item of a server's gift, in the server's texts.</summary>
public struct GiftItemInfo {
    public string type, id, number, args;

    public readonly int Type => type.TryParseTo<int>();
    public readonly int ID => id.TryParseTo<int>();
    public readonly int Number => number.TryParseTo<int>();
}
