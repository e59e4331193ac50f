namespace Lanternwood.Game;

/// <summary>A clock that runs as fast as the fighter's animation, and the attack scripts that run on it.</summary>
public class SkillTimer : PersonalTimer {
    [Hidden] public Animator? anim;

    public virtual void SetAnimSpeedScale(float scale) { }
    public void SetAtkSpd(float value) { }
    public virtual void ExitClip(string clipName, string nextClip) { }
    public virtual void AtkEnd() { }
    public (float Min, float Max) GetSkillGroupClampDistanceById(int id) => default;
    public void UseSKill(int id) { }
}
