namespace Lanternwood.Game;

/// <summary>The collision layers of a room and who meets whom. Masks in content hold these numbers, so they stay.</summary>
public static class BattleLayers {
    public const int
        Default = 0, Area = 1, Event = 2, Shadow = 3, Water = 4, Enemy = 8, BulletEnemy = 9, BulletGhost = 10, Player = 11, Brrier = 12, Fly = 13,
        Shield = 14, IceArea = 15, BulletRoom = 16, BulletPlayer = 17, BulletFlyPlayer = 18, BulletGhost_Player = 19, Trap = 20,
        HeroArea = 21;

    public static void Init() {
        Layers.Reset();
        // Walkers push each other apart; fliers pass over walkers, barriers and water. Tiles and decoration (Shadow) meet nothing.
        Add(Default, nameof(Default));
        Add(Area, nameof(Area), Area);
        Add(Event, nameof(Event));
        Add(Shadow, nameof(Shadow));
        Add(Water, nameof(Water));
        Add(Brrier, nameof(Brrier));
        Add(Shield, nameof(Shield));
        Add(Player, nameof(Player), Default, Water, Brrier, Enemy, Fly, Area, Event, Trap);
        Add(Enemy, nameof(Enemy), Default, Water, Brrier, Enemy, Area);
        Add(Fly, nameof(Fly), Default, Shield, Area);
        Add(IceArea, nameof(IceArea), Enemy, Fly, Player);
        // Unlike other areas, the hero's don't meet each other: hundreds of them may overlap.
        Add(HeroArea, nameof(HeroArea), Enemy, Fly);
        Add(Trap, nameof(Trap));
        Add(BulletEnemy, nameof(BulletEnemy), Default, Brrier, Player, Shield);
        Add(BulletGhost, nameof(BulletGhost), Player);
        Add(BulletRoom, nameof(BulletRoom), Default, Brrier, Enemy, Fly, Player);
        Add(BulletPlayer, nameof(BulletPlayer), Default, Brrier, Enemy, Fly);
        Add(BulletFlyPlayer, nameof(BulletFlyPlayer), Enemy, Fly);
        Add(BulletGhost_Player, nameof(BulletGhost_Player), Enemy, Fly);
    }

    private static void Add(int layer, string name, params ReadOnlySpan<int> meets) {
        Layers.Name(layer, name);
        foreach (int other in meets) Layers.SetMeet(layer, other, true);
    }
}
