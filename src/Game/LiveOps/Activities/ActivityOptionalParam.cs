namespace Lanternwood.Game;

/// <summary>One member of a pack's "extradata", which says whom the pack is meant for.</summary>
public sealed record ActivityOptionalParam(string key, ToleranceJsonData value);
