using System.Globalization;
using System.Text.Json;

namespace Lanternwood.Game;

/// <summary>Helpers for buttons, timers, scenes, effects and clips.</summary>
public static partial class ExTools {
    private const float PulseStep = 0.1f;
    private static readonly JsonSerializerOptions wholeObjects = new() { IncludeFields = true };

    public static void ButtonSound(string path) => MusicManager.PlaySoundMustPlay(path);

    /// <summary>A short pulse that says "pressed", also while a panel holds the game.</summary>
    public static void ButtonAnimation(Node? Button_obj) {
        if (Button_obj.Alive()) Pulse(Button_obj, Vector3.One, 1.05f, 0.95f, 1);
    }

    /// <summary>The same about the size that the object has; it ends a little larger.</summary>
    public static void ButtonAnimationBig(Node? Button_obj) {
        if (Button_obj.Alive()) Pulse(Button_obj, Button_obj.LocalScale, 1.05f, 0.95f, 1, 1.05f);
    }

    public static void QuickButtonAni() => ButtonAnimation(Pointer.Selected);

    /// <summary>Switched off: buttons shrink by themselves when pressed.</summary>
    public static void ButtonAnim(Button? button) { }

    /// <summary>Switched off: trace lines are not written.</summary>
    public static void Log(object? message) { }

    private static void Pulse(Node node, Vector3 scale, params ReadOnlySpan<float> sizes) {
        var pulse = Tween.Sequence(node).Unscaled();
        foreach (float size in sizes) pulse.Append(Tween.Scale(node, scale * size, PulseStep));
    }

    /// <summary>Once its time is over it completes; killing the tweens of <paramref name="self"/> calls it off.</summary>
    public static Tween GetTimer(object? self, float duration) => Tween.Timer(self, duration);
    public static Tween GetSequence(object? self) => Tween.Sequence(self);

    public static void LoadScene(string sceneName, bool additive = false) {
        Tweens.KillAll();
        Scenes.Load(sceneName, additive);
    }

    public static void LoadScene(int index) => LoadScene(Scenes.Build[index]);

    public static void PlayParticles(Node obj) {
        obj.Active = true;
        foreach (var particles in obj.GetAllBelow<Particles>(true)) particles.Play();
    }

    /// <summary>Ends an effect and hides it, after a while if asked.</summary>
    public static void StopParticles(Node obj, float waitTime = 0) {
        if (waitTime != 0) {
            Tween.Timer(obj, waitTime).OnComplete(() => {
                if (obj.Alive()) StopParticles(obj);
            });
            return;
        }
        foreach (var particles in obj.GetAllBelow<Particles>(true)) particles.Stop();
        obj.Active = false;
    }

    public static bool IsLoopParticles(Node obj) => obj.GetAllBelow<Particles>().Exists(static p => p.Loop);

    /// <summary>Puts an effect away when its last particle has gone. One that loops stays.</summary>
    public static void SetAutoRecycle(Node obj, bool isRecycleToObjPool) {
        ObjectPool.CancelAutoRecycle(obj);
        var systems = obj.GetAllBelow<Particles>();
        if (systems.Exists(static p => p.Loop)) return;
        ObjectPool.SetAutoRecycle(obj, Tween.Timer(obj, systems.Select(static p => p.LongestRun).DefaultIfEmpty().Max())
            .OnComplete(() => {
                if (!obj.Alive()) return;
                if (isRecycleToObjPool) ObjectPool.GetInstance().RecycleObj(obj);
                else StopParticles(obj);
            }));
    }

    /// <summary>Scales an effect. Parts tagged "Shape" bear their radius as name and grow by that alone.</summary>
    public static void SetParticleSize(Node obj, float scale) {
        foreach (var particles in obj.GetAllBelow<Particles>()) {
            if (particles.Node.Tag == "Shape") particles.Radius = float.Parse(particles.Node.Name, CultureInfo.InvariantCulture) * scale;
            else particles.Node.LocalScale = new(scale);
        }
    }

    public static float GetAnimLength(Animator? anim, string clipName) => anim?.LengthOf(clipName) ?? 0;
    public static AnimationClip? GetAnimClipByName(Animator? anim, string clipName) => anim?.Controller?.Clip(clipName);
    public static IReadOnlyList<ClipEvent>? GetEventByClipName(Animator? anim, string name) =>
        GetAnimClipByName(anim, name) is null ? null : anim!.EventsOf(name);
    public static bool AddEventToAnimtionClip(Animator? anim, string clipName, string function, float time) =>
        anim is not null && anim.AddEvent(clipName, time, function);

    /// <summary>The first call of an operation that content wrote into an event.</summary>
    public static EventEntry? HasMethod(EventList uEvent, string methodName) => uEvent.Entries.FirstOrDefault(e => e.Operation == methodName);
    public static EventEntry? HasMethodByList(IEnumerable<EventList> uEvents, string methodName) =>
        uEvents.Select(e => HasMethod(e, methodName)).FirstOrDefault(static found => found is not null);

    /// <summary>
    /// Guards every dated reward: with trusted time it goes on at once, otherwise the time is asked for first. A second
    /// call on the same component takes the place of one that still waits.
    /// </summary>
    public static void OneWedTimeConfirm(this Component self, Action haveWebTimeCall,
        Action? noWebTimeCall = null, Action? requestWebTimeCall = null) {
        if (WebTime.IsWebTimeAvailable) {
            haveWebTimeCall();
            return;
        }
        if (!WebTime.IsInRequest) WebTime.RequestWebTime(12, 8);
        UIManager.Instance.ShowLoading();
        self.Schedule("检查网络时间", _ => {
            if (WebTime.IsInRequest) return true;
            UIManager.Instance.CloseLoading();
            if (WebTime.IsWebTimeAvailable) (requestWebTimeCall ?? haveWebTimeCall)();
            else {
                noWebTimeCall?.Invoke();
                UIManager.Instance.ShowTip("UI_广告_无网络".ToText());
            }
            return false;
        });
    }

    public static int CharToInt(char c) => c - '0';

    /// <summary>The real frame time, but a short one after a hitch.</summary>
    public static float GetUnScaledDeltaTime() => Time.RealDelta > 0.5f ? 0.02f : Time.RealDelta;

    /// <summary>All nodes below, parents before their children.</summary>
    public static List<Node> TraversingChild(Node self, bool isIncludeSelf) {
        var found = new List<Node>();
        if (isIncludeSelf) found.Add(self);
        foreach (var child in self.Children) found.AddRange(TraversingChild(child, isIncludeSelf: true));
        return found;
    }

    /// <summary>A copy that shares nothing with the original.</summary>
    public static T Clone<T>(T RealObject) => JsonSerializer.Deserialize<T>(JsonSerializer.Serialize(RealObject, wholeObjects), wholeObjects)!;

    public static T? Random<T>(IList<T> tList) => tList.Count == 0 ? default : tList[Rng.Game.Below(0, tList.Count)];
}
