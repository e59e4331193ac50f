namespace Lanternwood.Game;

/// <summary>An enemy that grows faster with each share of health it loses.</summary>
[Record]
public struct AngerToSpeedInfo {
    [Authored] public float triggerRatio, addSpeed;
}
