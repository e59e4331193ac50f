namespace Lanternwood.Game;

/// <summary>Lets the label on its node count to a new number. The first number is shown at once.</summary>
public sealed class Counter : Component {
    private const float CountTime = 0.5f, Swell = 1.25f;

    /// <summary>Pops when the number grows.</summary>
    [Authored] public Node? icon;

    private long? goal;
    private long shown;

    public void Show(long number) {
        if (number == goal) return;
        bool isFirst = goal is null;
        goal = number;
        Tweens.Kill(this);
        if (isFirst) {
            Write(number);
            return;
        }
        long from = shown;
        Tween.Timer(this, CountTime).Unscaled()
            .OnUpdate(share => Write(from + (long)((number - from) * (double)share)))
            .OnComplete(() => Write(number));
        if (number > from && icon is not null)
            Tween.Sequence(icon).Unscaled().Append(Tween.Scale(icon, Swell, 0.12f)).Append(Tween.Scale(icon, 1, 0.3f).Ease(Ease.OutBack));
    }

    private void Write(long number) {
        shown = number;
        Get<Text>()?.Value = number.ToString(System.Globalization.CultureInfo.InvariantCulture);
    }
}
