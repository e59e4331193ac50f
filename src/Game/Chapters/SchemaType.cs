namespace Lanternwood.Game;

/// <summary>The modes of a run.</summary>
public enum SchemaType { NormalSchema, EndlessSchema, HeroSchema, HellSchema }
