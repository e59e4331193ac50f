using static Lanternwood.Game.SkillsAndProps;

namespace Lanternwood.Game;

// Releasing cards. Fire, thunder and poison are buffs that attack at once; ice is a shield that attacks when it breaks.
partial class ElsaKit {
    /// <summary>The ice attacks deal twice the shield's size.</summary>
    private const float IceDamageScale = 2;
    private const float IceElementScale = 0.2f;
    private const int IceRingShots = 16;
    private const float IceRingSpeed = 20;
    private const float SecondRingDelay = 0.15f;

    [Operation]
    public void ReleaseCards(int cardsStatusId) {
        var card = (FSMCardsStatus)cardsStatusId;
        if (cardController is { Node.Active: true }) cardController.Release();
        if (!selectCardsDic.TryGetValue(card, out var buff)) return;
        buff.isAtkCount = true;
        switch (card) {
            case FSMCardsStatus.Fire:
                MusicManager.PlaySoundA("Sound/elsa_atk_3");
                buff.objectArgs = Hero.TargetPosition + new Vector3(Rng.Game.Range(-1f, 1f), 0, Rng.Game.Range(-1f, 1f));
                break;
            case FSMCardsStatus.Ice:
                MusicManager.PlaySoundA("Sound/elsa_atk_4");
                buff = IceShieldOf(buff);
                break;
            case FSMCardsStatus.Thunder: MusicManager.PlaySoundA("Sound/elsa_atk_5"); break;
            case FSMCardsStatus.Poison: MusicManager.PlaySoundA("Sound/elsa_atk_6"); break;
        }
        buff.source = Hero;
        Hero.AdditionTrigger(buff);
    }

    /// <summary>A copy of the ice card, with what happens when its shield breaks.</summary>
    private AdditionInfo IceShieldOf(AdditionInfo card) {
        var shield = card.Clone();
        if (Has(Skill_Type.Humming)) shield.damageScaleAndDuration.damageScale *= Basis(Skill_Type.Humming);
        if (Has(Skill_Type.MultipleRelease)) shield.damageScaleAndDuration.damageScale *= Basis(Skill_Type.MultipleRelease);
        shield.objectArgs = () => OnIceShieldBroken(shield.level, shield.damageScaleAndDuration.damageScale);
        return shield;
    }

    private void OnIceShieldBroken(int level, float scale) {
        MusicManager.PlaySoundA("Sound/elsa_ice_break");
        if (level == 2) IcePush(scale);
        if (level >= 3) IceRing(scale);
        if (level >= 5) Tween.Timer(Hero.UntilGone, SecondRingDelay).OnComplete(() => IceRing(scale));
    }

    private DamageInfo IceHit(float scale) =>
        Hero.GetDamage(attribute: ElementAttribute.ICE, damage: Space.Round(scale * Hero.maxHp * IceDamageScale));

    private void IcePush(float scale) {
        var hit = IceHit(scale);
        foreach (var enemy in ShieldPush()) {
            enemy.TakeDamage(hit);
            enemy.PropertyDamage(ElementAttribute.ICE, IceElementScale);
        }
    }

    private void IceRing(float scale) {
        if (Hero.bulletPrb is null) return;
        foreach (var bullet in Hero.RingOfBullets(Hero.bulletPrb.Name, IceRingShots, IceHit(scale), ElementAttribute.ICE)) {
            bullet.PassThroughEverything();
            bullet.speed = IceRingSpeed;
            bullet.Init();
        }
    }
}
