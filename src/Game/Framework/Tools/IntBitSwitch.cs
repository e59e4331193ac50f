namespace Lanternwood.Game;

/// <summary>32 flags in one number; flag 32 is flag 0 again.</summary>
public sealed class IntBitSwitch {
    [Saved] private int nowFlagStatus;

    public void SetSwitch(int switchType, bool enable) =>
        nowFlagStatus = enable ? nowFlagStatus | 1 << switchType : nowFlagStatus & ~(1 << switchType);

    public bool IsSwitchEnabled(int switchType) => (nowFlagStatus & 1 << switchType) != 0;
}
