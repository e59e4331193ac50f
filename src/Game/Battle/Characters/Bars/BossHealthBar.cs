namespace Lanternwood.Game;

/// <summary>
/// A large bar whose health comes in layers, one full bar after the other. No
/// template has one: the boss's bar is part of <see cref="MainGamePanel"/>.
/// </summary>
public sealed class BossHealthBar : Component {
    private const float TrailSpeed = 0.5f;

    [Authored] public Node? goHealthBar;
    /// <summary>Follows the health down slowly.</summary>
    [Authored] public ScrollBar? forDel;
    [Authored] public Text? HpTxt;
    /// <summary>Number of layers.</summary>
    [Authored] public int Index = 1;

    protected override void OnFrame() {
        CastAnimation(goHealthBar);
        LookCamera();
    }

    public void CastAnimation(Node? father) {
        if (father?.Get<ScrollBar>() is not { } bar || forDel is null) return;
        forDel.Size = forDel.Size > bar.Size ? MathF.Max(forDel.Size - TrailSpeed * Time.Delta, bar.Size) : bar.Size;
    }

    public void LookCamera() {
        if (Camera.Main is { } camera && Node.Parent is { } holder) holder.Rotation = camera.Node.Rotation;
    }

    public void UpdateHealthBar(int curValue, int maxValue, bool isTurbans) {
        if (goHealthBar?.Get<ScrollBar>() is not { } bar) return;
        if (curValue >= maxValue) {
            bar.Size = 1;
            return;
        }
        if (maxValue <= 0 && !isTurbans) goHealthBar.Active = false;
        int layer = Index == 0 ? 0 : maxValue / Index;
        if (layer < 1) return;
        // The last point of a layer leaves the next one full.
        bar.Size = curValue <= 0 ? 0 : (float)((curValue - 1) % layer + 1) / layer;
    }

    public void SetHealthValueText(int current, int max, bool isTrubans) =>
        HpTxt?.Value = isTrubans ? $"{100f * current / max:F2}%" : $"{current}/{max}";
}
