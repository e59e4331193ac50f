namespace Lanternwood.Game.Tests;

/// <summary>What lies on the floor, and the camera that looks at it.</summary>
public sealed class DropAndCameraTests : HeroArena {
    private readonly Node drops = new("Drops");

    private RewardItem Drop(RewardItemType type, bool isEnemy, Action<RewardItem>? setUp = null) {
        var drop = Template.FromText("<RewardItem name=\"Drop\"><Trail enabled=\"false\"/></RewardItem>").Make(drops).Get<RewardItem>()!;
        (drop.rewardItemType, drop.isEnemy) = (type, isEnemy);
        drop.Node.Position = new(0, 0, 20);
        setUp?.Invoke(drop);
        return drop;
    }

    [Fact]
    public void Drops_of_enemies_wait_for_the_last_one_but_hearts_do_not() {
        var coin = Drop(RewardItemType.金币, true);
        var heart = Drop(RewardItemType.红心, true, static d => d.effectValue = 70);
        hero.SetHp(100);
        Frames(49);
        Assert.Equal(100, hero.currentHp);
        // The rise, then 20 units at 100 a second.
        Frames(40);
        Assert.Equal((170, false), (hero.currentHp, heart.Node.Active));
        Assert.Equal(new(0, 0, 20), coin.Node.Position);
        hero.isCoinFly = true;
        Frames(19);
        Assert.True(coin.Node.Active);
        Frames(20);
        Assert.False(coin.Node.Active);
    }

    [Fact]
    public void What_is_found_is_written_down_at_once() {
        hero.isCoinFly = true;
        Drop(RewardItemType.钻石, true);
        Drop(RewardItemType.卷轴, true, static d => d.equipPart = EquipPart.防御部位2);
        Drop(RewardItemType.宝石, true, static d => (d.equipType, d.effectValue, d.equipLv) = (EquipType.生命, 3, 20));
        // A chest's equipment was given when it fell out.
        Drop(RewardItemType.宝石, false);
        Frames(120);
        Assert.Equal((1, 1), (hero.currentDiamond, DataCoder.LoadValue<int>("CurrentDiamond")));
        Assert.Equal([EquipPart.防御部位2], DataCoder.LoadList<EquipPart>("EquipPartList"));
        var piece = Assert.Single(DataCoder.LoadList<EquipItemInfo>("EquipItemList")!);
        Assert.Equal(((int)EquipType.生命, 3, 20), ((int)piece.type, piece.quality, piece.equipLv));
    }

    [Fact]
    public void The_camera_follows_shakes_once_and_blinks() {
        var node = new Node("Camera") { Position = new(1, 40, 0), LocalEuler = new(58.7f, 0, 0) };
        node.Add<Camera>();
        var mask = new Node("mask") { Active = false }.Add<Image>();
        var camera = node.Add<CameraAdjust>(c => c.mask = mask);
        Assert.Equal(20.92f, node.Get<Camera>()!.Size, 2);
        foreach (var (z, seen) in new[] { (-20f, -9f), (30f, 30 + hero.cameraOffset) }) {
            hero.Node.Position = new(0, 0, z);
            Frames(1);
            Assert.Equal(new(1, 40, seen), node.Position);
        }

        float most = 0;
        for (int i = 0; i < 20; i++) {
            if (i < 10) camera.Shake(i == 0 ? 0.76f : 100);
            Frames(1);
            most = MathF.Max(most, Turned());
        }
        Assert.InRange(most, 0.05f, 2);
        Assert.True(!camera.isShake && Turned() < 0.001f);

        float coveredAt = 0, start = Time.Now;
        camera.Blink(Color.White, 0.3f, 0.5f, () => coveredAt = Time.Now - start);
        Frames(20);
        Assert.Equal(1, mask.Color.A, 2);
        Frames(25);
        Assert.Equal(0.8f, coveredAt, 1);
        Frames(30);
        Assert.False(mask.Node.Active);

        float Turned() => Vector3.Distance(node.Right, Vector3.UnitX) * Space.ToDegrees;
    }
}
