namespace Lanternwood.Game;

/// <summary>Steps that take a while, one after the other: each calls <see cref="RunNext"/> when it is done.</summary>
public sealed class ActionQueue {
    private int maxCount, nowRunIndex;
    private Action<int, bool>? onOneAction;

    public static void RunActionQueue(int runCount, Action<ActionQueue> onOneAction) {
        var queue = new ActionQueue();
        queue.Start(runCount, (_, _) => onOneAction(queue));
    }

    /// <summary>The callback gets the step's index and whether it is the last one.</summary>
    public void Start(int runCount, Action<int, bool>? onOneActionCallback) {
        maxCount = runCount;
        nowRunIndex = 0;
        onOneAction = onOneActionCallback;
        RunNext();
    }

    public void RunNext() {
        if (nowRunIndex >= maxCount) return;
        int index = nowRunIndex++;
        onOneAction?.Invoke(index, index + 1 == maxCount);
    }

    /// <summary>-1 before the first step.</summary>
    public int GetNowActionIndex() => nowRunIndex - 1;
    public int GetMaxActionCount() => maxCount;
    public bool IsNowLastAction() => nowRunIndex >= maxCount;
}
