using System.Collections;

namespace Lanternwood.Game;

/// <summary>The battle's camera: follows the hero into the room, shakes, blinks.</summary>
public sealed class CameraAdjust : Component {
    /// <summary>Tall screens see this much for each unit of height over width.</summary>
    private const float SizeByShape = 25.5f / 2.1666667f, TallFrom = 1.7f;
    /// <summary>It never shows more of what lies before the entry.</summary>
    private const float Nearest = -9;
    private const float ShakeTime = 0.33f;

    private static readonly Color curtain = Color.Parse("#3A3A5A");

    /// <summary>Covers the picture while the room changes.</summary>
    [Authored] public Image? mask;
    /// <summary>A dark overlay with a round hole.</summary>
    [Authored] public Image? dusk;
    public bool isShake;

    protected override void OnCreated() {
        const float Shape = Camera.ScreenHeight / Camera.ScreenWidth;
        if (Shape > TallFrom && Node.Get<Camera>() is { } camera) camera.Size = Shape * SizeByShape;
    }

    /// <summary>A run begins behind the curtain, which lifts.</summary>
    protected override void OnStart() {
        const float Lift = 0.6f;
        if (mask is not { } cover) return;
        cover.Node.Active = true;
        cover.Color = curtain;
        Run(Uncover(() => Tween.Alpha(cover, 0, Lift).Unscaled().OnComplete(() => cover.Node.Active = false)));
    }

    /// <summary>Waits for the end of the long frames in which a room is drawn for the first time. A cover that faded meanwhile would jump.</summary>
    private IEnumerator Uncover(Action fade) {
        const float LongFrame = 1 / 30f;
        const int MostFrames = 8;
        Node.Get<Camera>()?.IsCovered = true;
        // A frame knows only the length of the one before.
        yield return null;
        for (int i = 0; i < MostFrames && (Renderer.IsDrawingScenery || Time.RealDelta > LongFrame); i++) yield return null;
        Node.Get<Camera>()?.IsCovered = false;
        fade();
    }

    protected override void OnLate() {
        if (!GameManager.instance.Alive() || !GameManager.instance.player.Alive()) return;
        var hero = GameManager.instance.player;
        Node.Position = Node.Position with { Z = MathF.Max(hero.Node.Position.Z + hero.cameraOffset, Nearest) };
        // Who falls in the gate's mist lies in the next room.
        if (dusk is { Node: { Active: true } night } && Camera.Main is { } camera)
            night.Rect!.AnchoredPosition = camera.ToScreen(hero.Node.Position + hero.modelInfo.center);
    }

    /// <summary>One shake at a time.</summary>
    public void Shake(float shakeRate) {
        if (isShake || Camera.Main is not { } camera) return;
        isShake = true;
        Tween.ShakeRotation(camera.Node, ShakeTime, Node.Up * shakeRate).OnKill(() => isShake = false);
    }

    /// <summary>Darkens the screen but for a shrinking circle around the hero.</summary>
    public void CloseIn() {
        const float Time = 0.9f, Wide = 2.4f;
        if (dusk is not { Node: var night }) return;
        Tweens.Kill(night);
        night.Active = true;
        night.LocalScale = new(Wide);
        dusk.Alpha = 0;
        Tween.Scale(night, 1, Time).Ease(Ease.OutCubic);
        Tween.Alpha(dusk, 1, Time / 2).For(night);
    }

    /// <summary>Fades the dark overlay out.</summary>
    public void OpenUp() {
        const float Time = 0.4f;
        if (dusk is not { Node: { Active: true } night }) return;
        Tweens.Kill(night);
        Tween.Alpha(dusk, 0, Time).For(night).OnComplete(() => night.Active = false);
    }

    /// <summary>Covers the picture in a colour; the callback runs while it is covered.</summary>
    public void Blink(Color color, float duration, float delay, Action callback) {
        if (mask is not { } cover) {
            Tween.Timer(this, duration + delay).OnComplete(callback);
            return;
        }
        cover.Node.Active = true;
        cover.Color = color.WithAlpha(0);
        // It hides the rooms for as short as it can.
        Tween.Alpha(cover, 1, duration).Ease(Ease.InCubic);
        Tween.Timer(this, duration + delay).OnComplete(() => {
            Run(Uncover(() => Tween.Alpha(cover, 0, delay).Ease(Ease.OutCubic).OnComplete(() => cover.Node.Active = false)));
            callback();
        });
    }
}
