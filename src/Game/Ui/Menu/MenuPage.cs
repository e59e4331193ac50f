namespace Lanternwood.Game;

/// <summary>The menu's pages and tabs, from left to right.</summary>
public enum MenuPage { Shop, Heroes, Chapters, MopUp, Settings }
