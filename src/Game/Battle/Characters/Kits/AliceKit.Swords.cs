using static Lanternwood.Game.SkillsAndProps;

namespace Lanternwood.Game;

// Her element swords leave their orbit and fly through the target of a leap.
partial class AliceKit {
    private const int SwordsPerElement = 2;
    private const int SwordSpread = 30;
    private const float SwordRunUp = 20;
    private const float SwordFlight = 30;
    private const float SwordFlightTime = 0.7f;
    private const float SwordHeight = 2;
    private const float SwordInterval = 0.05f;

    /// <summary>The skills of the swords have the numbers of their elements.</summary>
    private static readonly Skill_Type[] swordSkills = [
        Skill_Type.POISON_SWORD, Skill_Type.FIRE_SWORD, Skill_Type.ICE_SWORD, Skill_Type.THUNDER_SWORD,
    ];
    private static readonly Vector3 swordStretch = new(0.4f, 1, 2);

    /// <summary>
    /// All swords together carry <paramref name="rate"/> times her attack value. The target feels half of it: the second sword of an
    /// element comes too soon after the first.
    /// </summary>
    public void FlyTarget(Node tra, float rate) {
        var owned = Array.FindAll(swordSkills, Has);
        int count = owned.Length * SwordsPerElement;
        Tween lastFlight = default;
        for (int i = 0; i < count; i++)
            lastFlight = FlySword((ElementAttribute)owned[i / SwordsPerElement], tra.Position, rate / count, i * SwordInterval);
        if (!lastFlight.Running || Hero.swords is not { } orbit) return;
        orbit.Active = false;
        lastFlight.Call(() => orbit.Active = true);
    }

    private Tween FlySword(ElementAttribute element, Vector3 target, float rate, float delay) {
        var pool = ObjectPool.GetInstance();
        if (pool.GetObj($"fx_skill_{(int)element}") is not { } sword) return default;
        sword.Get<BallSwordSkillBase>()?.InitAttribute(element, Hero, Hero.damageValueInfo.finalValue, rate, BallSwordType.Flying);
        sword.Active = false;
        sword.Rotation = Space.Yaw(Rng.Game.Below(-SwordSpread, SwordSpread)) * Node.Rotation * sword.LocalRotation;
        sword.Position = (target - sword.Forward * SwordRunUp).Flat(SwordHeight);
        sword.LocalScale = Vector3.One;
        const float half = SwordFlightTime / 2;
        return Tween.Sequence(sword).Wait(delay)
            .Call(() => sword.Active = true)
            .Append(Tween.Position(sword, sword.Position + sword.Forward * SwordFlight, SwordFlightTime).Ease(Ease.Linear))
            .Insert(delay, Tween.Scale(sword, swordStretch, half).Ease(Ease.Linear))
            .Insert(delay + half, Tween.Scale(sword, Vector3.One, half).Ease(Ease.Linear))
            .Call(() => pool.RecycleObj(sword));
    }
}
