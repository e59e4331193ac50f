namespace Lanternwood.Game;

/// <summary>What the backend says that a code gives.</summary>
public abstract record GiftOrder(string Code) {
    /// <summary>What the analytics event says of it.</summary>
    public abstract string Report { get; }

    /// <summary>Marks what is used up, and returns what is to come out of a box; none if the order gives nothing any more.</summary>
    /// <param name="used">Codes, and the names of gifts that are given only once.</param>
    public abstract List<BoxUnit>? Take(AutoSaveHashSet<string> used);
}
