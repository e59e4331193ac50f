namespace Lanternwood.Game;

/// <summary>A clock that runs as fast as the fighter's animation, and the attack scripts that run on it.</summary>
public class SkillTimer : PersonalTimer {
    private const string AttackSpeed = "AtkSpd";
    private const string Rest = "Idle";

    private readonly Dictionary<int, DicPlus<float, List<SkillInfo>>?> loadedTimeLine = [];
    private readonly Dictionary<int, (float Min, float Max)> clampDistance = [];

    public Animator? anim;

    protected override void OnCreated() => anim = Node.GetBelow<Animator>(inactive: true);

    public override void TimerTick() => timer += Time.Delta * (anim?.Speed ?? 1);

    /// <summary>Slows down all that the fighter does.</summary>
    public virtual void SetAnimSpeedScale(float scale) {
        anim?.Speed = scale;
        Tweens.SetSpeed(Node, scale);
    }

    public void SetAtkSpd(float value) => anim?.SetFloat(AttackSpeed, value);

    /// <summary>Plays a clip in a time; below 0 in its own. One that loops is left after that time.</summary>
    [Pattern]
    public void PlayAnimationClip(string clipName, float duration = -1) {
        if (anim?.Controller?.Clip(clipName) is not { Length: > 0 } clip) {
            Log.Error($"{Node.Source}: there is no clip '{clipName}'");
            return;
        }
        anim.Play(clipName, 0, 0);
        if (duration < 0) duration = clip.Length;
        SetAtkSpd(clip.Loop || duration == 0 ? 1 : clip.Length / duration);
        if (clip.Loop) AddTimePot(duration, () => ExitClip(clipName, Rest));
    }

    public virtual void ExitClip(string clipName, string nextClip) {
        if (anim is not null && anim.IsIn(clipName)) anim.Play(nextClip, 0, 0);
    }

    public virtual void AtkEnd() {
        RemoveAllPot();
        SetAtkSpd(1);
        anim?.Play(Rest, 0);
    }

    /// <summary>From how near to how far an attack script may be chosen.</summary>
    public (float Min, float Max) GetSkillGroupClampDistanceById(int id) {
        if (clampDistance.TryGetValue(id, out var known)) return known;
        var group = SkillSystem.instance.GetSkillGroupById(id);
        clampDistance[id] = group is null ? default : (group.minDistance, group.maxDistance);
        return clampDistance[id];
    }

    /// <summary>Begins an attack script, beside whatever runs already.</summary>
    public void UseSKill(int id) {
        if (!loadedTimeLine.TryGetValue(id, out var timeLine)) {
            timeLine = SkillSystem.instance.GetTimeLine(id);
            loadedTimeLine[id] = timeLine;
            if (timeLine is null) Log.Error($"{Node.Source}: there is no attack script {id}");
        }
        if (timeLine is null) return;
        foreach (float time in timeLine.keys) {
            var steps = timeLine.dic[time];
            AddTimePot(time, () => {
                foreach (var step in steps) step.UseMethod(this);
            });
        }
    }
}
