/*
 * Checks how buffs, shields, slows, timers and damage numbers behave on a bare fighter. Most tests
 * make a Dummy with Fighter(), act on it with AdditionTrigger, TakeDamage or the like, let time
 * pass with Frames and then read its fields. A frame is 0.02 s, so the frame counts are chosen to
 * fall just before or after a buff, tick or timer is due. Rows of the static tables are changed in
 * place where a test needs round figures.
 */
namespace Lanternwood.Game.Tests;

public sealed class BuffTests : Arena {
    [Fact]
    public void Every_buff_has_a_row() {
        // None is the one type that may lack a row; a new AdditionType without one fails here
        // under its own name.
        foreach (var type in Enum.GetValues<AdditionType>()) if (type != AdditionType.None) Assert.True(BuffInfo.Of(type) is not null, $"no row for {type}");
        Assert.Contains(AdditionType.免疫击晕, BuffInfo.Of(AdditionType.Vertigo)!.mutex);
        Assert.Equal(0.5f, BuffInfo.Of(AdditionType.生命提高)!.basis);
    }

    /// <summary>
    /// A tick is the share times the attack in the room's row, 0.06 x 500 = 30. The first falls at
    /// once, and after 51 frames (1.02 s) those at 0, 0.4 and 0.8 s have taken 90. The second fire
    /// has a share of only 0.01, yet the ticks stay at 30: it moves the end to about 3.02 s, so the
    /// last of the eight falls at 2.8 s.
    /// </summary>
    [Fact]
    public void Fire_ticks_by_the_room_and_a_second_one_only_prolongs_it() {
        var fighter = Fighter(1000);
        LevelManager.instance.curSchemaType = SchemaType.EndlessSchema;
        LevelManager.instance.Level = 1;
        StaticGroup<EndlessEnemyInfo>.GetStaticInfoById(1)!.atk = 500;
        fighter.PropertyDamage(ElementAttribute.FIRE, 0.06f);
        Frames(1);
        Assert.Equal(970, fighter.currentHp);
        Frames(50);
        Assert.Equal(910, fighter.currentHp);
        fighter.PropertyDamage(ElementAttribute.FIRE, 0.01f);
        Frames(150);
        // From the start every 0.4 s, until 2 s after the second one.
        Assert.Equal(1000 - 8 * 30, fighter.currentHp);
        Assert.Empty(fighter.buffs);
    }

    /// <summary>
    /// Of several buffs of one type the strongest counts, not their sum: 0.5, 0.8 and 0.2 together
    /// give 180, not 250. The flat 7.9 adds 7, its fraction dropped. The test never calls
    /// UpdateCharacterDamage, so both the coming and the ending of a buff must lead to it. Ten
    /// frames are 0.2 s, after which all have run out and the base of 100 is back.
    /// </summary>
    [Fact]
    public void Bonus_goes_with_its_buff_even_if_a_stronger_one_came() {
        var fighter = Fighter(setUp: static d => d.damageValueInfo = new() { baseValue = 100 });
        fighter.AdditionTrigger(new(AdditionType.AttackUp, 0.5f, 0.1f));
        Assert.Equal(150, fighter.damageValueInfo.finalValue);
        fighter.AdditionTrigger(new(AdditionType.AttackUp, 0.8f, 0.1f));
        fighter.AdditionTrigger(new(AdditionType.AttackUp, 0.2f, 0.1f));
        Assert.Equal(180, fighter.damageValueInfo.finalValue);
        fighter.AdditionTrigger(new(AdditionType.AtkValueUp, 7.9f, 0.1f));
        Assert.Equal(187, fighter.damageValueInfo.finalValue);
        Frames(10);
        Assert.Equal(100, fighter.damageValueInfo.finalValue);
    }

    /// <summary>
    /// Modifiers work in the order they were added. SpeedUp puts the scale at its own 1.5 whatever
    /// Muddy did before, while Muddy coming after it brings 1.5 down to 1. Two slows in a row end
    /// at 0. The speed of the animation is a separate figure and stays at 1.
    /// </summary>
    [Theory]
    [InlineData(1.5f, AdditionType.Muddy, AdditionType.SpeedUp)]
    [InlineData(1f, AdditionType.SpeedUp, AdditionType.Muddy)]
    [InlineData(0f, AdditionType.Muddy, AdditionType.IceSpeedDown)]
    public void Later_modifiers_overrule_earlier_ones(float scale, params AdditionType[] order) {
        var fighter = Fighter();
        foreach (var type in order) fighter.AdditionTrigger(new(type, 1.5f, 9));
        Frames(1);
        Assert.Equal(scale, fighter.tempSpeedScale);
        Assert.Equal(1, fighter.animSpeed);
    }

    /// <summary>
    /// The first shield is 0.2 x 1000 = 200, and a hit of 170 leaves 30. The second adds its 200 to
    /// that and makes the first one's callback run, which counts 1; its own counts 10, so 11 at the
    /// end means that each ran exactly once.
    /// </summary>
    [Fact]
    public void Ice_shield_breaks_once_and_the_next_one_keeps_what_is_left() {
        var fighter = Fighter(1000);
        int bursts = 0;
        fighter.AdditionTrigger(new(AdditionType.IceShield, 0.2f) { objectArgs = (Action)(() => bursts++) });
        Assert.Equal(200, fighter.hpController!.curShieldValue);
        Assert.True(fighter.ContainsBuff(AdditionType.IceThorns));
        fighter.TakeDamage(new(170));
        fighter.AdditionTrigger(new(AdditionType.IceShield, 0.2f) { objectArgs = (Action)(() => bursts += 10) });
        Assert.Equal((1, 230, 1000), (bursts, fighter.hpController.curShieldValue, fighter.currentHp));
        // 230 x 0.125 a second, in whole points: six a step would be too much, one is what rounding leaves.
        Frames(231);
        Assert.Equal((11, 0), (bursts, fighter.hpController.curShieldValue));
        Assert.False(fighter.ContainsBuff(AdditionType.IceThorns));
        // A plain shield that breaks must not run the callback of an ice shield that is already
        // gone.
        fighter.AddShieldValue(10);
        fighter.TakeDamage(new(10));
        Assert.Equal(11, bursts);
    }

    /// <summary>
    /// The fighter stands inside the radius of 2, and his tag is the one the area aims at. In 110
    /// frames (2.2 s) an interval of 1 s gives two freezes. At x = 9 he is outside, and 60 more
    /// frames are longer than one interval, so a third would show. The area lives for 9 s and
    /// hasn't ended by itself.
    /// </summary>
    [Fact]
    public void Standing_in_ice_freezes_again_and_again() {
        var fighter = Fighter();
        var area = new Node("Ice") { Layer = BattleLayers.IceArea };
        area.Add<SphereCollider>(static c => { c.Radius = 2; c.Kind = ColliderKind.Trigger; });
        area.Add<Particles>(static p => p.Loop = true);
        area.Add<ExplosionBase>(static b => {
            (b.explosionBaseType, b.elementAttribute, b.additionEffectCD, b.aliveTime) = (ExplosionBaseType.Other, ElementAttribute.ICE, 1, 9);
            b.toTag = "Enemy";
        });
        Frames(110);
        Assert.Equal(2, fighter.Calls.Count);
        fighter.Node.Position = new(9, 0, 0);
        Frames(60);
        Assert.Equal(2, fighter.Calls.Count);
    }

    /// <summary>
    /// A share is compared as points of speed: 0.3 of 10 is 3, so the net's 3 is equal, not
    /// stronger, and is refused. Only the source whose slow is in force can clear it. Once the
    /// swamp is inactive its slow no longer counts, and even a weaker one is taken.
    /// </summary>
    [Fact]
    public void Slow_is_taken_only_from_a_stronger_or_new_source() {
        var fighter = Fighter(setUp: static d => d.speed = 10);
        Node swamp = new("swamp"), net = new("net");
        Assert.True(fighter.TrySetSpeedDown(new() { from = swamp, speedDownScale = 0.3f }));
        Assert.False(fighter.TrySetSpeedDown(new() { from = net, speedDown = 3 }));
        Assert.False(fighter.TryClearSpeedDown(net));
        swamp.Active = false;
        Assert.True(fighter.TrySetSpeedDown(new() { from = net, speedDown = 1 }));
        Assert.True(fighter.TryClearSpeedDown(net));
    }

    /// <summary>
    /// At animation speed 0 the timers stand still, though 0.4 s go by. Eleven frames (0.22 s) then
    /// reach both, the shorter one first whatever the order of adding. The callback adds another
    /// timer while the timers are being run, and one of length 0 must still come after it and
    /// within the same span.
    /// </summary>
    [Fact]
    public void Clock_runs_only_while_the_fighter_moves() {
        var fighter = Fighter();
        var done = new List<int>();
        fighter.AddTimePot(0.2f, () => { done.Add(1); fighter.AddTimePot(0, () => done.Add(3)); });
        fighter.AddTimePot(0.1f, () => done.Add(2));
        fighter.SetAnimSpeedScale(0);
        Frames(20);
        Assert.Empty(done);
        fighter.SetAnimSpeedScale(1);
        Frames(11);
        Assert.Equal([2, 1, 3], done);
    }

    /// <summary>
    /// The fighters are hit one after the other, and the second number has to make way for the
    /// first, by at least 1 but no more than 3.
    /// </summary>
    [Fact]
    public void Numbers_of_two_fighters_in_one_place_stand_apart() {
        var fighters = new[] { Fighter(), Fighter() };
        fighters[1].Node.Position = fighters[0].Node.Position;
        foreach (var fighter in fighters) fighter.TakeDamage(new(1));
        var numbers = Array.ConvertAll(fighters, static fighter => fighter.hpController!.hpGOParent!.Child(0)!.Position);
        Assert.InRange(Vector3.Distance(numbers[0], numbers[1]), 1, 3);
    }

    /// <summary>
    /// The bar is put near the right edge, where a wide number must be moved further left. A
    /// positive difference therefore means that 12345 stands left of 1.
    /// </summary>
    [Fact]
    public void The_longer_a_number_the_further_it_stands_from_the_edge_of_the_screen() {
        Assert.InRange(PlaceOf(damage: 1) - PlaceOf(damage: 12345), 0.5f, 3);

        float PlaceOf(int damage) {
            var fighter = Fighter();
            fighter.hpController!.Node.Position = new(11, 1, 0);
            fighter.TakeDamage(new(damage));
            return fighter.hpController.hpGOParent!.Child(0)!.Position.X;
        }
    }

    /// <summary>
    /// The bar follows hpBarBind but is held inside the screen: with the anchor at 11 it stops at
    /// 10.6 or less. Back at 3 it must stand exactly on the anchor again, so the shift may not add
    /// up from frame to frame.
    /// </summary>
    [Fact]
    public void A_bar_and_its_numbers_stay_on_the_screen_when_the_fighter_walks_to_the_side() {
        var fighter = Fighter(100000);
        fighter.TakeDamage(new(12345));
        fighter.hpBarBind!.Node.Position = new(11, 1, 0);
        Frames(2);
        Assert.InRange(fighter.hpController!.Node.Position.X, 8, 10.6f);
        Assert.InRange(fighter.hpController.hpGOParent!.Child(0)!.Position.X, 8, 10);
        fighter.hpBarBind.Node.Position = new(3, 1, 0);
        Frames(2);
        Assert.Equal(3, fighter.hpController.Node.Position.X, 3);
    }

    /// <summary>
    /// Eight hits in eight frames find only six places, so no more than six numbers show. After
    /// another second all six are free again. Healing by 0 takes no place and shows nothing.
    /// </summary>
    [Fact]
    public void Numbers_take_six_places_and_give_them_back() {
        var fighter = Fighter();
        for (int i = 0; i < 8; i++) { fighter.TakeDamage(new(1)); Frames(1); }
        var bar = fighter.hpController!;
        Assert.Equal(6, Shown());
        Assert.Empty(bar.availableHpTextAreas);
        Frames(50);
        Assert.Equal(6, bar.availableHpTextAreas.Count);
        fighter.ReplyHp(0, false);
        Assert.Equal(0, Shown());

        // Numbers that are done stay as inactive children, so counting the children alone would
        // give too many.
        int Shown() {
            int count = 0;
            foreach (var text in bar.hpGOParent!.Children) if (text.Active) count++;
            return count;
        }
    }
}
