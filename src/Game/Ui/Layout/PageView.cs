namespace Lanternwood.Game;

/// <summary>Makes the horizontal scroll view on its node snap to whole pages.</summary>
public sealed class PageView : Component, IDragBegin, IDragEnd, IWheel {
    /// <summary>Seconds without a turn after which the wheel counts anew.</summary>
    private const float WheelRest = 0.1f;
    /// <summary>Notches that turn a page. Fingers that only rest on a touchpad send less, and so does the end of a swipe.</summary>
    private const float LeastTurn = 0.25f;

    [Authored] public Node content = null!;
    /// <summary>A move ends after 1 / smooting seconds.</summary>
    [Authored] public float smooting = 4;
    /// <summary>How many times the dragged distance a release is carried further.</summary>
    [Authored] public float sensitivity;
    /// <summary>Width of a page; 0 for the pager's own.</summary>
    [Authored] public float setWidth;
    public ScrollView rect = null!;
    /// <summary>Scroll position of each page, 0 to 1.</summary>
    public List<float> posList = [];
    public int maxCount = 10;
    public Action<int>? OnPageChanged;

    private int currentPageIndex = -1;
    private float targethorizontal, startDragHorizontal, startTime, wheelTurn, lastWheelTime = Time.Never;
    private bool isDrag, stopMove = true, hasWheelTurnedPage;

    public void Init(int count) {
        maxCount = count;
        rect = Get<ScrollView>()!;
        var size = Node.Rect!.Size;
        float step = setWidth != 0 ? setWidth : size.X;
        content.Rect!.SizeDelta = new(step * count, size.Y);
        float range = content.Rect.Size.X - step;
        posList = [.. Enumerable.Range(0, count).Select(page => range > 0 ? step * page / range : 0)];
        currentPageIndex = 0;
    }

    public int GetPageIndex() => currentPageIndex;
    public void GetIndex(int index) { }

    public void SetPageIndex(int index) {
        if (index == currentPageIndex) return;
        currentPageIndex = index;
        OnPageChanged?.Invoke(index);
    }

    [Operation]
    public void pageToAni(int index) {
        if (index < 0 || index >= posList.Count) return;
        // The scroll view's own inertia would carry it past the page.
        rect.Stop();
        startDragHorizontal = rect.HorizontalPosition;
        SetPageIndex(index);
        targethorizontal = posList[index];
        startTime = 0;
        isDrag = stopMove = false;
    }

    public void pageTo(int index) {
        if (index < 0 || index >= posList.Count) return;
        rect.Stop();
        rect.HorizontalPosition = posList[index];
        SetPageIndex(index);
        targethorizontal = posList[index];
        startTime = 0;
        isDrag = stopMove = true;
    }

    public void OnDragBegin(PointerEvent e) {
        if (posList.Count == 0) return;
        isDrag = true;
        startDragHorizontal = rect.HorizontalPosition;
    }

    public void OnDragEnd(PointerEvent e) {
        if (posList.Count == 0) return;
        float position = rect.HorizontalPosition;
        float release = Math.Clamp(position + (position - startDragHorizontal) * sensitivity, 0, 1);
        // Pages after the first count half their distance, so the first page is left more easily.
        pageToAni(Enumerable.Range(0, posList.Count).MinBy(page => MathF.Abs(posList[page] - release) * (page == 0 ? 1 : 0.5f)));
    }

    /// <summary>
    /// One page for each notch of the wheel. Quick notches count as one, and so does a swipe over a touchpad, which goes on turning for a
    /// second or more.
    /// </summary>
    public void OnWheel(float turn) {
        if (posList.Count == 0) return;
        rect.Stop();
        // A long frame is no rest.
        if (Time.Real - Time.RealDelta - lastWheelTime > WheelRest) {
            wheelTurn = 0;
            hasWheelTurnedPage = false;
        }
        lastWheelTime = Time.Real;
        wheelTurn += turn;
        if (hasWheelTurnedPage || !stopMove || MathF.Abs(wheelTurn) < LeastTurn) return;
        hasWheelTurnedPage = true;
        pageToAni(Math.Clamp(currentPageIndex - MathF.Sign(wheelTurn), 0, posList.Count - 1));
    }

    protected override void OnEnabled() => pageToAni(currentPageIndex);

    protected override void OnFrame() {
        if (isDrag || stopMove) return;
        startTime += Time.Delta;
        rect.HorizontalPosition = Space.Lerp(rect.HorizontalPosition, targethorizontal, startTime * smooting);
        stopMove = startTime * smooting >= 1;
    }
}
