using static Lanternwood.Game.SkillsAndProps;

namespace Lanternwood.Game;

/// <summary>Alibaba throws knives, and with his own prop a shadow throws them again.</summary>
public sealed class AlibabaKit : HeroKit {
    private const float ShadowDelay = 0.8f;

    public override void ShowCharge(Node mark, bool isReady) => mark.Active = isReady;

    /// <summary>A shadow stays behind and repeats the volley.</summary>
    [Operation]
    public void ShadowAttack() {
        if (!Has(Prop_Item.阿里巴巴专属)) return;
        var shadow = ObjectPool.GetInstance().GetObj("Shadow_Player", Node.Position, Node.Rotation)?.Get<ShadowPlayer>();
        if (shadow is null) return;
        if (Hero.enemyTarget.Alive()) shadow.Node.LookAt(Hero.enemyTarget.Node.Position);
        shadow.PlayAttack(Hero.atkCd, () => ShadowVolley(shadow), ShadowDelay);
    }

    private void ShadowVolley(ShadowPlayer shadow) {
        if (!Hero.Alive() || Hero.isDead) return;
        var hit = Hero.GetDamage().ChangeDamageByScale(Basis(Prop_Item.阿里巴巴专属));
        Hero.FireVolley(hit, (shadow.muzzle ?? shadow.Node).Position, shadow.Node.Rotation);
    }
}
