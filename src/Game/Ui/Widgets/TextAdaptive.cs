namespace Lanternwood.Game;

/// <summary>Lowers the size of the label on its node until the text fits.</summary>
public sealed class TextAdaptive : Component {
    public enum StartAxisType { Horizontal, Vertical }

    /// <summary>Fits again each time it is shown.</summary>
    [Authored] public bool isReuse;
    [Authored] public bool mAdaptiveSize = true;
    [Authored] public StartAxisType mStartAxis = StartAxisType.Vertical;

    private Text mText = null!;
    private int mBeginFontSize;
    private string? curStr;
    private bool isAdaptive;

    protected override void OnCreated() {
        mText = Get<Text>()!;
        mBeginFontSize = mText.Size;
    }

    protected override void OnEnabled() {
        if (isReuse) isAdaptive = false;
        mText.BestFit = false;
    }

    protected override void OnLate() {
        if (mText.Value != curStr) {
            isAdaptive = false;
            curStr = mText.Value;
            mText.Size = mBeginFontSize;
        }
        if (isAdaptive || !mAdaptiveSize) return;
        var mRectSize = Node.Rect!.Size;
        while (mText.Size > 1 && Exceeds(mRectSize)) mText.Size--;
        isAdaptive = true;
    }

    private bool Exceeds(Vector2 box) => mStartAxis == StartAxisType.Vertical ? mText.PreferredHeight > box.Y : mText.PreferredWidth > box.X;
}
