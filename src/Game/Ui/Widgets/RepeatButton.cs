namespace Lanternwood.Game;

/// <summary>Fires again and again while it is held, on game time.</summary>
public sealed class RepeatButton : Component, IPointerDown, IPointerUp, IPointerExit {
    [Authored] public bool interactable = true;
    /// <summary>Once a press.</summary>
    [Authored] public bool invokeOnce;
    [Authored] public float interval = 0.1f;
    [Authored] public EventList onClickDown = new(), onPress = new(), onRelease = new();
    /// <summary>Where the pointer went down or up last.</summary>
    public Vector2 position;

    private bool hadInvoke, isPointerDown;
    private float recordTime;

    public void OnPointerDown(PointerEvent e) {
        isPointerDown = true;
        recordTime = Time.Now;
        position = e.Position;
        onClickDown.Invoke();
    }

    public void OnPointerUp(PointerEvent e) {
        OnPointerExit(e);
        onRelease.Invoke();
    }

    public void OnPointerExit(PointerEvent e) {
        isPointerDown = hadInvoke = false;
        position = e.Position;
    }

    public void RemoveAddListener() {
        onClickDown.Clear();
        onPress.Clear();
        onRelease.Clear();
    }

    protected override void OnFrame() {
        if ((invokeOnce && hadInvoke) || !interactable || !isPointerDown || Time.Now - recordTime <= interval) return;
        recordTime = Time.Now;
        onPress.Invoke();
        hadInvoke = true;
    }

    protected override void OnDisabled() => isPointerDown = false;
}
