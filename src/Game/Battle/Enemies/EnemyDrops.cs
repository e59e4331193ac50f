namespace Lanternwood.Game;

/// <summary>What a fallen enemy leaves: coins always, the rest by chance and as often as the chapter allows in a run.</summary>
internal sealed class EnemyDrops(CharacterEnemy enemy) {
    private const float BigHeart = 0.35f, SmallHeart = 0.2f;
    private const string FirstPassKey = "FirstPass1_30";

    private readonly ChapterTableInfo? chapter = StaticGroup<ChapterTableInfo>.GetStaticInfoById(Run.chapter);

    private static LevelManager Run => LevelManager.instance;
    private static CharacterPlayer Hero => GameManager.instance.player;

    public void DropCommon() {
        DropCoins(1);
        float chance = chapter?.mosterDrop ?? 0;
        DeadRewardItem(RewardItemType.卷轴, 1, chance);
        DeadRewardItem(RewardItemType.宝石, 1, chance);
        DeadRewardItem(RewardItemType.洗练石, 1, chance);
        DeadRewardItem(RewardItemType.勋章, 1, chance);
        if (Run.IsEndless) return;
        if (enemy.data.type == EnemyType.Elite) DropBigHearts();
        else DeadRewardItem(RewardItemType.红心, 1, MathF.Max(0.1f - Run.Level / 100f, 0.05f), (int)(Hero.baseMaxHp * SmallHeart));
    }

    public void DropOfBoss() {
        DropCoins(2);
        DropBigHearts();
        DeadRewardItem(RewardItemType.钻石, 2, Hero.lookDiamondRote);
        float chance = chapter?.bossDrop ?? 0;
        DeadRewardItem(RewardItemType.卷轴, 1, chance);
        DeadRewardItem(RewardItemType.洗练石, 1, chance);
        DeadRewardItem(RewardItemType.勋章, 1, chance);
        bool isSure = Run is { chapter: 1, Level: 30 } && !DataCoder.LoadValue<bool>(FirstPassKey);
        if (DeadRewardItem(RewardItemType.宝石, 1, isSure ? 1 : chance) && isSure) DataCoder.SaveValue(FirstPassKey, true);
    }

    /// <summary>The last enemy's coins are on the floor when the room is cleared, and its other drops come after that.</summary>
    private void DropCoins(int factor) {
        DeadRewardItem(RewardItemType.金币, factor * Rng.Game.Through(2, 5));
        Run.ClearRoomIfEmpty();
    }

    private void DropBigHearts() => DeadRewardItem(RewardItemType.红心, 2, effectValue: (int)(Hero.baseMaxHp * BigHeart));

    /// <summary>Perhaps lets something drop; true if it did. A challenge has nothing but hearts.</summary>
    private bool DeadRewardItem(RewardItemType rewardItemType, int num, float prob = 1, int effectValue = 0) {
        if (rewardItemType >= RewardItemType.卷轴 && GameManager.instance.curLevelFloor is { isGuide: true }) return false;
        if (!Rng.Game.Chance(prob) || IsUsedUp(rewardItemType)) return false;
        if (UserDataManager.instance.CurSchemaIsChallenge.Value && rewardItemType != RewardItemType.红心) return false;
        Run.CreateCoinAndHeart(num, rewardItemType, enemy.Node, effectValue);
        return true;
    }

    /// <summary>The run has dropped as many of these as its chapter allows.</summary>
    private bool IsUsedUp(RewardItemType type) {
        return type switch {
            RewardItemType.卷轴 => Run.scrollDropNum >= (Run.IsEndless ? Run.scrollMaxNum : Cap(chapter?.scrollDrop)),
            RewardItemType.宝石 => Run.gemDropNum >= (Run.IsEndless ? Run.gemMaxNum : Cap(chapter?.maxDrop)),
            RewardItemType.洗练石 => Hero.stoneDropNum >= Cap(chapter?.stoneDrop),
            RewardItemType.勋章 => Hero.medalDropNum >= Cap(chapter?.medalMax),
            _ => false,
        };

        static int Cap(List<int>? caps) => caps?.ElementAtOrDefault((int)Run.curSchemaType) ?? 0;
    }
}
