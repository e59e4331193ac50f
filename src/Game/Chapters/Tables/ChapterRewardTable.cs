namespace Lanternwood.Game;

/// <summary>A step of the chapter rewards: what each mode gives for reaching a room of a chapter.</summary>
[Table("table/table_chapterRewards")]
public sealed class ChapterRewardTable : CheckedInfo {
    public int chapter, stageNumber;
    public ChapterRewardUnit[] rewards = [], heroRewards = [], hellRewards = [];

    public ChapterRewardUnit[] RewardsOf(SchemaType mode) => mode switch {
        SchemaType.HeroSchema => heroRewards,
        SchemaType.HellSchema => hellRewards,
        _ => rewards,
    };

    public bool IsReachedBy(Score best) => best.maxChapter > chapter || (best.maxChapter == chapter && best.maxLv >= stageNumber);

    protected override void Finish() {
        if (rewards.Concat(heroRewards).Concat(hellRewards).Any(static grant => grant.num < 1)) Fault("a grant without an amount");
    }

    protected override void LeaveOut() => (rewards, heroRewards, hellRewards) = ([], [], []);
}
