namespace Lanternwood.Engine;

/// <summary>
/// Plays clips on the nodes below its own, as its controller says. Parameters that the controller lacks are ignored; while
/// it is inactive it keeps nothing.
/// </summary>
public sealed class Animator : Component {
    internal static readonly StateInfo Nothing = new("", 0, 0, 0, false);
    private static readonly List<int> usedTriggers = [];
    private static long stamps;

    private AnimatorController? controller;
    private AnimatorLayer[]? layers;
    private float[] values = [];
    private long[] stamp = [];
    private Rig? rig;
    private Dictionary<AnimationClip, List<ClipEvent>>? ownEvents;
    private bool live, shown;

    internal bool Listed;

    [Authored]
    public AnimatorController? Controller {
        get => controller;
        set {
            if (controller == value) return;
            ResetState();
            layers = null;
            ownEvents = null;
            controller = value;
        }
    }

    [Authored] public float Speed { get; set; } = 1;
    /// <summary>Moves on while the game stands still, as panels do.</summary>
    [Authored] public bool Unscaled { get; set; }

    /// <summary>Off: it stays in the state it was told to play, whatever its parameters are.</summary>
    [Authored] public bool ChangesState { get; set; } = true;

    // Parameters.

    public void SetTrigger(string name) {
        if (!Ready || Find(name, ParameterKind.Trigger) is not (>= 0 and var i)) return;
        values[i] = 1;
        stamps++;
        stamp[i] = stamps;
    }
    public void ResetTrigger(string name) {
        if (Ready && Find(name, ParameterKind.Trigger) is >= 0 and var i) values[i] = 0;
    }
    public void SetBool(string name, bool value) => Set(name, ParameterKind.Bool, value ? 1 : 0);
    public void SetFloat(string name, float value) => Set(name, ParameterKind.Float, value);
    public float GetFloat(string name) => Get(name);

    private void Set(string name, ParameterKind kind, float value) {
        if (Ready && Find(name, kind) is >= 0 and var i) values[i] = value;
    }
    private float Get(string name) => Ready && controller!.Parameter(name) is >= 0 and var i ? values[i] : 0;
    private int Find(string name, ParameterKind kind) =>
        controller!.Parameter(name) is >= 0 and var i && controller.Parameters[i].Kind == kind ? i : -1;

    internal float ValueOf(int parameter) => values[parameter];
    internal long StampOf(int parameter) => stamp[parameter];
    internal bool IsTrigger(int parameter) => controller!.Parameters[parameter].Kind == ParameterKind.Trigger;

    // States.

    /// <summary>
    /// Enters a state at once. Without a start (0 to 1) a state that already plays just goes on. False if there is none.
    /// </summary>
    public bool Play(string state, int layer = 0, float? start = null) {
        if (!Ready || layer < 0 || layer >= layers!.Length) return false;
        if (layers[layer].Definition.States.Find(s => s.Name == state) is not { } to) return false;
        if (start is null && layers[layer].State == to) return true;
        Enter(layers[layer], to, start ?? 0, controller!.Blend);
        return true;
    }

    public StateInfo Current(int layer = 0) => Ready && layer >= 0 && layer < layers!.Length ? layers[layer].Info : Nothing;
    public bool IsIn(string state, int layer = 0) => Current(layer).Name == state;
    public bool HasState(string state, int layer = 0) => controller?.Layers.ElementAtOrDefault(layer)?.States.Exists(s => s.Name == state) ?? false;

    // Clips.

    /// <summary>Seconds; 0 if there is no such clip.</summary>
    public float LengthOf(string clip) => controller?.Clip(clip)?.Length ?? 0;

    /// <summary>Calls of a clip in order of time, those of this animator alone included.</summary>
    public IReadOnlyList<ClipEvent> EventsOf(string clip) => controller?.Clip(clip) is { } found ? EventsOf(found) : [];

    internal List<ClipEvent> EventsOf(AnimationClip clip) => ownEvents?.GetValueOrDefault(clip) ?? clip.EventList;

    /// <summary>Adds a call to a clip, for this animator alone. False if the clip is missing, empty or shorter.</summary>
    public bool AddEvent(string clip, float time, string operation, object? argument = null) {
        if (controller?.Clip(clip) is not { Length: > 0 } found || time > found.Length) return false;
        ownEvents ??= [];
        // A new list: the old one may be in use right now.
        var events = new List<ClipEvent>(EventsOf(found));
        AnimationClip.Insert(events, new(time, operation, argument));
        ownEvents[found] = events;
        return true;
    }

    // Life.

    /// <summary>Active with a controller; sets itself up when first asked, since others may use it before its own hooks ran.</summary>
    private bool Ready {
        get {
            if (Gone || controller is null || !Node.ActiveInTree) return false;
            if (live) return true;
            live = true;
            if (layers is null) {
                layers = new AnimatorLayer[controller.Layers.Count];
                for (int i = 0; i < layers.Length; i++) layers[i] = new(this, controller.Layers[i], i);
                values = new float[controller.Parameters.Count];
                stamp = new long[values.Length];
            }
            for (int i = 0; i < values.Length; i++) values[i] = controller.Parameters[i].Initial;
            foreach (var layer in layers) {
                if (layer.Definition.Start is { } start) layer.Enter(start);
            }
            return true;
        }
    }

    protected internal override void OnEnabled() => Animators.Add(this);

    // All parts exist now and nothing has moved them: this is the rest pose that clips are relative to.
    protected internal override void OnStart() {
        if (controller is null) return;
        rig ??= new Rig(Node);
        foreach (var clip in controller.ClipList) rig.Bind(clip);
    }

    protected internal override void OnDisabled() {
        // Disabling only the component pauses it; an inactive node resets it.
        if (!Node.ActiveInTree) ResetState();
    }

    protected internal override void OnDestroyed() {
        if (layers is not null) {
            foreach (var layer in layers) layer.DestroyBehaviours();
        }
    }

    private void ResetState() {
        if (layers is not null) {
            foreach (var layer in layers) layer.Reset();
        }
        if (!Gone) rig?.Rest();
        live = shown = false;
    }

    private void Enter(AnimatorLayer layer, State state, float start, float blend) {
        if (shown) rig?.Blend(blend);
        layer.Enter(state, start);
    }

    internal void Tick() {
        if (!Ready) return;
        if (!Unscaled && Time.Paused) {
            foreach (var layer in layers!) layer.UpdateBehaviours();
            return;
        }
        float delta = Unscaled ? Time.RealDelta : Time.Delta;
        if (ChangesState) ChangeStates();
        foreach (var layer in layers!) layer.Advance(delta);
        if (!Ready) return;
        Show(delta);
        foreach (var layer in layers!) layer.FireEvents();
    }

    /// <summary>For an animator that has appeared during a pause, or after its turn in this frame.</summary>
    internal void ShowFirstPose() {
        if (!shown && Ready) Show(0);
    }

    private void ChangeStates() {
        usedTriggers.Clear();
        foreach (var layer in layers!) layer.ChooseTransition(usedTriggers);
        foreach (int parameter in usedTriggers) values[parameter] = 0;
        foreach (var layer in layers) {
            if (layer.Next is { } transition) Enter(layer, transition.To, 0, transition.Blend);
        }
    }

    private void Show(float delta) {
        if (rig is { Broken: true }) {
            rig.Rest();
            rig = null;
        }
        rig ??= new Rig(Node);
        foreach (var layer in layers!) {
            if (layer.State?.Clip is { } clip) rig.Apply(clip, layer.ClipTime);
        }
        rig.Write(delta);
        shown = true;
    }
}
