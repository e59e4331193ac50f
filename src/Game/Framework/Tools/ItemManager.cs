namespace Lanternwood.Game;

/// <summary>A mark that a scene can carry. The items themselves belong to <see cref="UserDataManager"/>.</summary>
public sealed class ItemManager : Component;
