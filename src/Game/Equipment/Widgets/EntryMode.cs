namespace Lanternwood.Game;

/// <summary>Whether an <see cref="EntryItem"/> also shows the value that it is about to get.</summary>
public enum EntryMode { Plain, Preview }
