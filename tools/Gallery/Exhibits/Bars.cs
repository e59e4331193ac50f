using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>Health bars in every state, and all kinds of damage numbers.</summary>
public sealed class Bars : Exhibit {
    public override float Moment => 0.3f;

    private static readonly (string What, DamageType Look, int Amount)[] numbers = [
        ("normal", new(), 64), ("crit", new(DamageKind.Normal, DamageEffect.Crit), 128), ("skill", new(DamageKind.Skill), 96), ("skill crit", new(DamageKind.Skill, DamageEffect.Crit), 210),
        ("poison", new(DamageKind.Poison, DamageEffect.Element, true), 12), ("fire", new(DamageKind.Fire, DamageEffect.Element, true), 30),
        ("ice", new(DamageKind.Ice, DamageEffect.Element), 45), ("thunder", new(DamageKind.Thunder, DamageEffect.Element), 45),
        ("heal", new(DamageKind.Heal, DamageEffect.Heal), 80), ("miss", new(DamageKind.Miss), 0), ("blocked", new(DamageKind.Protected), 0),
        ("head shot", new(DamageKind.Normal, DamageEffect.HeadShot), 300), ("kill", new(DamageKind.Normal, DamageEffect.Kill), 300),
    ];

    public override void Build() {
        StaticText.Init();
        View(new(0, 0, 15));
        Make("Chapter/1/ground", default);
        for (int i = 0; i < numbers.Length; i++) {
            var bar = Fighter("Model/Enemy/" + (i % 2 == 0 ? "Slime" : "Wolf"), new(-7.5f + i % 4 * 5, 0, 30 - i / 4 * 7), "Prefab/EnemyHP");
            bar.UpdateHealthBar(100, 0, 100);
            bar.UpdateHealthBar(100 - i * 7, 0, 100);
            bar.ShowHPTxt(numbers[i].Look, numbers[i].Amount);
        }
        var hero = Fighter("Model/Hero/Alibaba", new(0, 0, 2), "Prefab/PlayerHP");
        hero.UpdateHealthBar(1000, 0, 1000);
        hero.ChangeShieldValue(200);
        hero.UpdateHealthBar(620, 200, 1000);
        hero.SetChant(true);
        hero.UpdateChantValue(0.6f);
        var bobby = Fighter("Model/Hero/Bobby", new(6, 0, 2), "Prefab/PlayerHP");
        bobby.UpdateHealthBar(1000, 0, 1000);
        bobby.ChangeShieldValue(450);
        bobby.OpenRage();
        bobby.UpdateRageValue(0.7f);
        foreach (var look in new DamageType[] { new(), new(DamageKind.Normal, DamageEffect.Crit), new(), new(), new(DamageKind.Fire, DamageEffect.Element), new() }) bobby.ShowHPTxt(look, 37);
        var marked = Fighter("Model/Enemy/Slime", new(-6, 0, 2), "Prefab/EnemyHP");
        marked.UpdateHealthBar(80, 0, 100);
        marked.ShowCanJumpAni(true);
    }

    private static HpControl Fighter(string model, Vector3 at, string bar) {
        var node = new Node(model) { Position = at, LocalEuler = new(0, 180, 0) };
        float top = node.Add<ModelView>(v => v.Model = Models.Load(model)).Bounds.Max.Y;
        var bind = new Node("HpAndDamageRoot", node) { LocalPosition = new(0, top, 0) }.Add<UIBind>();
        var made = bind.AutoSetParentByPrb(Templates.Load(bar)!).Get<HpControl>()!;
        // As after its first frame: the numbers keep clear of each other on the screen.
        made.Node.Rotation = Camera.Main!.Node.Rotation;
        return made;
    }
}
