namespace Lanternwood.Game.Tests;

/// <summary>The arena with one of the five heroes and his kit.</summary>
public abstract class KitArena<TKit> : HeroArena where TKit : HeroKit {
    protected readonly CharacterPlayer player;
    protected readonly TKit kit;

    protected KitArena(string name) {
        hero.Node.DestroyNow();
        player = Hero(name);
        kit = player.Get<TKit>()!;
    }

    protected int Attack => player.damageValueInfo.baseValue;

    /// <summary>Enemies that no blow moves, past their spawn protection. The hero holds his own attacks back from here on.</summary>
    protected CharacterEnemy[] Posts(params (float X, float Z)[] places) {
        player.canBeAtk = false;
        var posts = Array.ConvertAll(places, static place => Target(place.X, place.Z, hp: 100000));
        Frames(10);
        foreach (var post in posts) post.isUnMove = true;
        player.FindEnemy();
        return posts;
    }

    protected static int Lost(CharacterBase fighter) => fighter.maxHp - fighter.currentHp;

    /// <summary>A few steps forward; the attack that follows is the first after a walk.</summary>
    protected static void WalkAndStop() {
        Hold(Key.W);
        Frames(3);
        Hold();
    }

    protected static void Until(Func<bool> isDone, int frames) {
        for (int i = 0; i < frames && !isDone(); i++) Frames(1);
        Assert.True(isDone());
    }
}
