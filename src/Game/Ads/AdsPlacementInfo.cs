namespace Lanternwood.Game;

/// <summary>One request for an ad: where it comes from, and a free text for analytics.</summary>
public sealed record AdsPlacementInfo(string AdsSceneID, string ExtraMessage, bool IsInvisibleMode);
