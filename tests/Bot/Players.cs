namespace Lanternwood.Bot;

/// <summary>Profiles for tests and samples to start from.</summary>
public static class Players {
    private static UserDataManager Profile => UserDataManager.instance;

    /// <summary>Makes a new player one who owns and has chosen a hero, and needs no guide. A player who has chosen before stays as he is.</summary>
    public static void ChooseFirstHero(PlayerRole hero = PlayerRole.ALIBABA) {
        if (!Profile.SelectPlayer.Value) Choose(hero);
    }

    /// <summary>The player owns this hero and has chosen him.</summary>
    public static void Choose(PlayerRole hero) {
        Profile.UnlockRole(hero);
        Profile.SeeRole(hero);
        Profile.SelectRole(hero);
        Profile.SelectPlayer.Value = true;
        Profile.SelectPlayer.Save();
        foreach (var state in SingleDynamicGroup<DynamicRoleState>.Instance.Infos.Values) {
            state.isFirstPlay = false;
            state.Save();
        }
    }

    /// <summary>Finishes the chapters up to this one, and has seen the next one unlock.</summary>
    public static void Finish(int lastChapter, SchemaType mode = SchemaType.NormalSchema) {
        for (int chapter = 1; chapter <= lastChapter; chapter++) Profile.BestScoreRecord(chapter, LevelManager.maxLevel, mode);
        if (ChapterManager.Record(mode, lastChapter + 1) is { state: ChapterState.JustOpened } next) next.SetState(ChapterState.Open);
    }

    /// <summary>Can afford everything, and has the heroes still to buy.</summary>
    public static void MakeRich() {
        Finish(7);
        Finish(7, SchemaType.HeroSchema);
        Gear.GiveAssortment(60);
        Gear.GiveMaterials(scrolls: 500, stones: 500, coins: 1_000_000);
        Profile.AddUserItem(ItemType.勋章, 500);
        Profile.DiamondValue = 50_000;
    }

    /// <summary>At the top of every ladder, and was last in the endless mode.</summary>
    public static void MakeVeteran() {
        MakeRich();
        Finish(7, SchemaType.HellSchema);
        Profile.AddAcountExp(1_000_000);
        foreach (var hero in Enum.GetValues<PlayerRole>()) {
            Choose(hero);
            Profile.AddRoleExp(hero, 1_000_000);
            Profile.RecordEndlessScore(hero, 60 * (int)hero);
        }
        foreach (var piece in MultiDynamicGroup<EquipData>.Instance.Infos.Values) {
            piece.Lv = EquipManager.instance.GetEquipMaxLv(piece);
            piece.Save();
        }
        Profile.CurSchemaTypeRecord(SchemaType.EndlessSchema);
    }
}
