namespace Lanternwood.Game;

/// <summary>One use of <see cref="CharacterEnemy.AtkAim"/>.</summary>
internal sealed class Aim(CharacterEnemy enemy, PatternText text) {
    private const uint WallsAndBarriers = 1 << BattleLayers.Default | 1 << BattleLayers.Brrier;
    private const int FirstAngleField = 5;

    private static readonly Color dangerHue = Color.Parse("#FF2D9B"), coreColor = Color.Parse("#FFD6EE");

    private readonly float aimTime = text.Sub(0).Number(0);
    private readonly float lineWidth = text.Sub(0).Number(1, 0.2f);
    private readonly string aimClip = text.Sub(0).Has(2) ? text.Sub(0)[2] : "";
    private readonly uint layMask = text.Has(4) ? (uint)text.Int(4) : WallsAndBarriers;
    private readonly float[] aimOffset = [0, .. text.NumbersFrom(FirstAngleField)];
    private readonly int bounces = enemy.catapult;
    private string replayState = "";
    private float replayPosition;

    private Node Origin => enemy.isOffsetToMuzzle && enemy.muzzle.Alive() ? enemy.muzzle : enemy.Node;

    public void Start() {
        var times = text.Sub(3);
        float followDelay = times.Number(0, 0);
        float turnLead = times.Number(1, 0.3f);
        float hideLead = times.Number(2, 0.3f);
        HoldClip();
        DrawLines();
        enemy.isAim = true;
        Tween.Timer(enemy.UntilStopped, aimTime - turnLead).OnUpdate(Track).OnKill(() => enemy.isAim = false);
        Tween.Timer(enemy.UntilStopped, aimTime - hideLead).OnKill(enemy.HideAimLines);
        Tween.Timer(enemy.UntilStopped, aimTime).OnKill(ResumeClip);
        Tween.Timer(enemy.UntilStopped, aimTime + followDelay).OnComplete(FollowUp);
    }

    private void HoldClip() {
        if (aimClip.Length == 0) enemy.SetAtkSpd(0);
        if (aimClip.Length == 0 || enemy.anim is not { } anim) return;
        if (anim.Current().Name is ("Atk1" or "Atk2" or "Atk3") and var state && anim.EventsOf(state) is [var hit, ..]) {
            replayState = state;
            replayPosition = hit.Time / anim.LengthOf(state);
        }
        anim.Play(aimClip);
    }

    private void ResumeClip() {
        if (enemy.Gone) return;
        if (aimClip.Length == 0) enemy.SetAtkSpd(1);
        // A tenth past the event that began the aim, so that it does not fire again.
        else if (!enemy.isDead && replayState.Length > 0 && enemy.anim!.IsIn(aimClip)) enemy.anim.Play(replayState, 0, replayPosition + 0.1f);
    }

    private void Track() {
        if (!enemy.isAim || enemy.isDead || enemy.TargetPlayer is not { } hero) return;
        enemy.Node.Forward = (hero.Node.Position - Origin.Position).Flat();
        DrawLines();
    }

    /// <summary>A line that meets nothing cannot be made yet; the next frame tries again.</summary>
    private void DrawLines() {
        var lines = enemy.lrs;
        while (lines.Count < aimOffset.Length && ExTools.DrawLine(Origin, aimOffset[0], lineWidth, layMask) is { } line) {
            line.Colors = new((0, dangerHue), (1, dangerHue));
            line.Core = coreColor;
            lines.Add(line);
        }
        for (int i = 0; i < aimOffset.Length && i < lines.Count; i++) ExTools.UpdateLine(Origin, lines[i], bounces, aimOffset[i], layMask);
    }

    private void FollowUp() {
        if (enemy.Gone || enemy.isDead) return;
        if (enemy.FSMAI.curStatus == FSMStatus.BeAtk) enemy.TryPattern(text[1], text.Inner(2));
        else enemy.isAtking = false;
    }
}
