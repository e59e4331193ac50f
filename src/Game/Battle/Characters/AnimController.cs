namespace Lanternwood.Game;

/// <summary>Sits on a fighter's model and hands the calls of its clips to whom they concern.</summary>
public sealed class AnimController : Component;
