namespace Lanternwood.Engine;

/// <summary>
/// What is below its node seldom changes, but for what has an animator or a body; so does every floor. Where the processor draws,
/// <see cref="SceneryPicture"/> then draws it once and not in every frame.
/// </summary>
public sealed class Scenery : Component;
