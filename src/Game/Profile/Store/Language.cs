namespace Lanternwood.Game;

public enum Language { 简体中文, 英文 }
