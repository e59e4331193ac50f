namespace Lanternwood.Game;

// Which skills the account has unlocked, and which of them a run is offered.
partial class SkillManager {
    /// <summary>As <c>mustJob</c>: the skills for all heroes and those of the one who plays.</summary>
    public const int NoJobRequired = -1;
    private const int PlainWeight = 100, SeriesWeight = 200;
    private const string FirstOfferKey = "FirstRandomSkill";

    private static SingleDynamicGroup<DynamicHaveSkill> Unlocks => SingleDynamicGroup<DynamicHaveSkill>.Instance;

    public void OpenSkill(Skill_Type type) {
        if (Unlocks.GetInfoById((int)type) is not { } record) return;
        record.isOpen = 1;
        record.isSee = 1;
        record.Save();
    }

    /// <summary>Some hero has a skill that is unlocked and not yet seen.</summary>
    public bool HaveNewSkill() => HasUnseen(static job => job is > SkillTableInfo.AnyHero and < SkillTableInfo.EventJob);
    public bool HaveNewSkill(PlayerRole playerRole) => HasUnseen(job => job == (int)playerRole);

    private static bool HasUnseen(Func<int, bool> isJob) => Unlocks.Infos.Values.Any(r => r is { isOpen: 1, isSee: 0 } && isJob(r.StaticInfo.job));

    public int GetSkillWeight(Skill_Type type) {
        int? series = SkillTableInfo.Of(type)?.Series;
        return skill_TypesList.Exists(owned => SkillTableInfo.Of(owned)?.Series == series) ? SeriesWeight : PlainWeight;
    }

    /// <summary>Removes from the pool what may not be offered now, and returns it.</summary>
    public List<Skill_Type> SkillPool(List<Skill_Type> pool, PlayerRole playJob, bool isEvent, int mustJob = NoJobRequired) {
        var mode = LevelManager.instance.curSchemaType;
        var excluded = skillTypeDataDic.Keys.SelectMany(static owned => SkillTableInfo.Of(owned)?.mutex ?? []).ToHashSet();
        // Her own prop protects her after a leap already.
        if (playJob == PlayerRole.ALICE && PropManager.instance.IsHaveProp(Prop_Item.爱丽丝专属)) excluded.Add(Skill_Type.JUMP_ATK_INVINCIBLE);
        pool.RemoveAll(skill => SkillTableInfo.Of(skill) is not { } row || excluded.Contains(skill) || !MayOffer(row));
        return pool;

        bool MayOffer(SkillTableInfo row) =>
            row.IsOpenIn(mode) && FitsJob(row.job) && IsUnlocked(row) && !IsMaxed(row, mode) && MeetsPrerequisites(row);

        bool FitsJob(int job) {
            if (mustJob != NoJobRequired) return job == mustJob;
            return job == (int)playJob || job == SkillTableInfo.AnyHero || (isEvent && job == SkillTableInfo.EventJob);
        }
    }

    private static bool IsUnlocked(SkillTableInfo row) => (Unlocks.GetInfoById(row.Id)?.isOpen ?? row.defaultOpen) != 0;

    private bool IsMaxed(SkillTableInfo row, SchemaType mode) {
        int cap = row.level[(int)mode];
        return cap != SkillTableInfo.NoCap && IsHaveSkill(row.type) && LevelOf(row.type) >= cap;
    }

    /// <summary>With her own prop Elsa's cards go from level II to V; without it from I to IV.</summary>
    private bool MeetsPrerequisites(SkillTableInfo row) {
        if (CardSkill.Of(row.type) is { } card) {
            bool hasProp = PropManager.instance.IsHaveProp(Prop_Item.艾莎专属);
            if (card.Level == (hasProp ? 1 : CardSkill.Levels)) return false;
            if (card.Level == 2 && hasProp) return true;
        }
        return row.front is [] or [0, ..] || row.front.Exists(IsHaveSkill);
    }

    /// <summary>The cards of an offer. Fewer than asked for only if there are too few candidates.</summary>
    public List<Skill_Type> RandomSkill(int skillcount, PlayerRole playJob, bool isAllDifferentSKill, int mustJob = NoJobRequired) {
        if (mustJob == NoJobRequired && FirstOffer(skillcount, playJob) is { } first) return first;
        var pool = SkillPool([.. StaticGroup<SkillTableInfo>.Infos.Keys.Select(static id => (Skill_Type)id)], playJob, isEvent: false, mustJob);
        if (mustJob != NoJobRequired) skillcount = Math.Min(skillcount, pool.Count);
        var candidates = pool.ConvertAll(skill => new EventSkillTypeUnit { skillType = skill, weight = GetSkillWeight(skill) });
        bool mixesJobs = mustJob == NoJobRequired && !LevelManager.instance.IsEndless;
        var offer = new List<Skill_Type>();
        while (offer.Count < skillcount && candidates.Count > 0) {
            // Of the first two cards one is the hero's own and one is for all, as long as there are both.
            var otherJobs = mixesJobs && offer.Count == 1 ? candidates.FindAll(c => JobOf(c.skillType) != JobOf(offer[0])) : [];
            var card = WeightInfo.GetRandomInfo(otherJobs.Count > 0 ? otherJobs : candidates)!;
            offer.Add(card.skillType);
            if (isAllDifferentSKill) candidates.Remove(card);
        }
        return offer;

        static int JobOf(Skill_Type skill) => SkillTableInfo.Of(skill)!.job;
    }

    /// <summary>An account's very first offer is fixed, if Alice or Little Red plays it.</summary>
    private static List<Skill_Type>? FirstOffer(int skillcount, PlayerRole hero) {
        List<Skill_Type>? offer = hero switch {
            PlayerRole.ALICE => [Skill_Type.JUMP_ATK_SWORDKEE, Skill_Type.FIRE_SWORD, Skill_Type.ATK_360, Skill_Type.POISON_SWORD],
            PlayerRole.LittleRedRidingHood => [Skill_Type.SplitBullet, Skill_Type.ExplosionThunder, Skill_Type.Magnet, Skill_Type.ExplosionFire],
            _ => null,
        };
        if (offer is null || DataCoder.LoadValue<bool>(FirstOfferKey)) return null;
        DataCoder.SaveValue(FirstOfferKey, true);
        if (skillcount != offer.Count) offer.RemoveAt(offer.Count - 1);
        return offer.FindAll(static skill => SkillTableInfo.Of(skill) is { isOpen.Count: > 0 });
    }
}
