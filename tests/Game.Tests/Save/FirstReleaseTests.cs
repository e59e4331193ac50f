using System.Reflection;
using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

/// <summary>
/// A renamed field loses what players have: the names in their saves are those of the code. Here is what the first release wrote.
/// Never adapt it to the code; give the code a way to read it.
/// </summary>
public sealed class FirstReleaseTests : ProfileWorld {
    private const string Save = """
        bool OldPlayer true
        bool SelectPlayer true
        bool openTalent true
        int playerRole 2
        long Coin 5000
        ints equipPartItems 138,0,0,0,0,0
        ints -MD-552153834 138
        json -MD-552153834-138 {"__intId":41,"__stringId":"","uuid":138,"lv":7,"breakNum":1,"isLock":true,"isEquip":true,"attributeValue":96,"effect":[{"__intId":509,"__stringId":"","uuid":0,"effect_i":0,"effect_f":0.085}],"resetNum":3}
        ints -MD1112568224 1,2
        json -MD1112568224-1 {"__intId":1,"__stringId":"","uuid":1,"state":3,"medalItems":[1]}
        json -MD1112568224-2 {"__intId":2,"__stringId":"","uuid":2,"state":1,"medalItems":[]}
        json -SD-1767056581-2 {"__intId":2,"__stringId":"","uuid":0,"state":2,"isFirstPlay":false}
        json -SD-1767056581-4 {"__intId":4,"__stringId":"","uuid":0,"state":2,"isFirstPlay":false}
        json AccountInfo {"accountLv":11,"curExp":230,"maxExp":490}
        json BestScore {"maxChapter":2,"maxLv":17}
        json ItemsNew {"keys":[11],"values":[14]}
        json OwnProp {"target":[1002]}
        json RoleInfo {"keys":[2],"values":[{"roleLv":5,"curExp":140,"maxExp":440,"lastRoleLv":1}]}
        json RoleUpAttributeLv {"keys":[2],"values":[6]}
        json Talent {"curLevel":8,"cost":1950}
        """;

    [Fact]
    public void Its_saves_are_played_on() {
        foreach (string line in Save.Split('\n')) Write(line.Split(' ', 3));
        Enter(Stage.Menu);
        var account = Profile.AccountInfo.Value;
        var hero = Profile.RoleInfo.Value[PlayerRole.ALIBABA];
        var sword = EquipManager.instance.GetWorn(EquipPart.攻击部位1)!;
        Assert.Equal((11, 230), (account.accountLv, account.curExp));
        Assert.Equal((5, 140), (hero.roleLv, hero.curExp));
        Assert.Equal((true, 8), (Profile.openTalent, Profile.TalentCurLevel.Value.curLevel));
        Assert.Equal((41, 7, 1, 3, true), (sword.Id, sword.lv, sword.breakNum, sword.resetNum, sword.isLock));
        Assert.Equal((509, 0.085f), (sword.effect[0].Id, sword.effect[0].effect_f));
        Assert.Equal((5000, 14), (Profile.CoinValue, Profile.UserItemNum(ItemType.勋章)));
        Assert.Equal((2, 17), (Profile.BestScore.Value.maxChapter, Profile.BestScore.Value.maxLv));
        Assert.Equal((ChapterState.Passed, ChapterState.Open), (ChapterManager.Record(SchemaType.NormalSchema, 1)!.state, ChapterManager.Record(SchemaType.NormalSchema, 2)!.state));
        Assert.True(Profile.HaveRole(PlayerRole.Elsa));
        Assert.Equal([Prop_Item.阿里巴巴专属], Profile.OwnProp.Value);
        Assert.Equal(6, RoleAttributeUpManager.instance.GetRoleGropUpLv(PlayerRole.ALIBABA));
    }

    [Fact]
    public void Saved_records_keep_the_names_of_their_fields() {
        // New records and fields are added; what stands here stays.
        var saved = new Dictionary<Type, string> {
            [typeof(Account)] = "accountLv curExp maxExp",
            [typeof(Role)] = "roleLv curExp maxExp lastRoleLv",
            [typeof(Talent)] = "curLevel cost",
            [typeof(EnergyClock)] = "nowEnergy lastSavedTimestamp _we _wt clockSettings",
            [typeof(EnergyClockSettings)] = "name maxEnergy recoveryUnitSeconds isMustNeedWebTime",
            [typeof(SettingInfo)] = "isMusic isSoundEffect language",
            [typeof(DynamicRoleState)] = "state isFirstPlay",
            [typeof(DynamicHaveSkill)] = "isOpen isSee",
            [typeof(DynamicLevelReward)] = "state",
            [typeof(DynamicReward)] = "state",
            [typeof(DynamicHeroReward)] = "state",
            [typeof(DynamicHellReward)] = "state",
            [typeof(DynamicEndlessReward)] = "getPlayerList",
            [typeof(DynamicChapter)] = "state medalItems",
            [typeof(DynamicHeroChapter)] = "state medalItems isNorPass",
            [typeof(DynamicHellChapter)] = "state medalItems isHeroPass",
            [typeof(MedalData)] = "role schema chapter timeStamp finishTime state",
            [typeof(DynamicMopUpChapter)] = "chapterMopUpState playerRole getReward",
            [typeof(DynamicMopUpRoleState)] = "playerMopUpState",
            [typeof(PlayerImpressionInfo)] = "hasImpression dealPlayerFlag",
            [typeof(SkillData)] = "skill_Type skillLevel effect effectBaise",
            [typeof(RunLoot)] = "hero mode chapter reached isScoreDue exp coins diamonds stones medals equipment scrolls",
            [typeof(EquipItemInfo)] = "type quality equipLv",
            [typeof(EquipData)] = "lv breakNum isLock isEquip attributeValue effect resetNum",
            [typeof(EntryData)] = "effect_i effect_f",
            [typeof(Score)] = "maxChapter maxLv",
            [typeof(AchievementData)] = "curVal state achievement",
            [typeof(Achievement)] = "type note desText titleText rewards target group",
            [typeof(AchieveGroup)] = "group index",
            [typeof(OneTaskData)] = "startVal curVal taskState dayTask",
            [typeof(OneDayTask)] = "desText active note rewards weightInfo target",
            [typeof(OneTaskReward)] = "type id count",
            [typeof(Payment)] = "amount billingPoint functionCode",
            [typeof(UserGraph)] = "platform userID oriUserID nickName contact imageUrl isGuest",
            [typeof(NoticeUnit)] = "cloudUnit status receiveTime receiveCount",
            [typeof(NoticeCloudUnit)] = "header type extraArgs content giftItems expireDuration expireTime",
            [typeof(NoticeCloudUnitHeader)] = "id receiveCondition version cycleTimeDuration systemStatus",
            [typeof(GiftItemInfo)] = "type id number args",
            [typeof(IntBitSwitch)] = "nowFlagStatus",
        };
        Assert.All(SavedRecords(), record => Assert.Equal((record, saved.GetValueOrDefault(record)), (record, string.Join(' ', FieldsOf(record).Select(static field => field.Name)))));
    }

    /// <summary>What the game's saved values, its records of table rows and its calls of the save store hold, and what lies in that.</summary>
    private static HashSet<Type> SavedRecords() {
        var game = typeof(DataCoder).Assembly;
        var found = new HashSet<Type>();
        foreach (var type in game.GetTypes()) {
            if (type.IsSubclassOf(typeof(DynamicInfo))) Add(type);
            foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)) {
                if (IsSaved(field.FieldType)) Add(field.FieldType);
            }
        }
        // The assembly's table of generic calls. Those that are still open, within generic code, can't be read.
        for (int call = 0x2B000001; ; call++) {
            try {
                var method = game.ManifestModule.ResolveMethod(call)!;
                if (method.DeclaringType == typeof(DataCoder)) Array.ForEach(method.GetGenericArguments(), Add);
            }
            catch (ArgumentOutOfRangeException) { return found; }
            catch (ArgumentException) { }
        }

        static bool IsSaved(Type? type) => type is not null && (type.Name is "AutoSaveValue`1" or "UniPair`2" || IsSaved(type.BaseType));

        void Add(Type type) {
            foreach (var part in type.GetGenericArguments()) Add(part);
            if (type.GetElementType() is { } item) Add(item);
            if (type.Assembly != game || type.IsEnum || type.IsAbstract || type.IsGenericType || type.IsGenericParameter || !found.Add(type)) return;
            foreach (var field in FieldsOf(type)) Add(field.FieldType);
        }
    }

    private static IEnumerable<FieldInfo> FieldsOf(Type record) =>
        Records.FieldsOf(record).Where(static field => field.DeclaringType != typeof(DynamicInfo) && !field.IsDefined(typeof(NonSerializedAttribute)));

    private static void Write(string[] entry) {
        var (key, value) = (entry[1], entry[2]);
        switch (entry[0]) {
            case "bool": DataCoder.SaveValue(key, bool.Parse(value)); break;
            case "int": DataCoder.SaveValue(key, int.Parse(value)); break;
            case "long": DataCoder.SaveValue(key, long.Parse(value)); break;
            case "ints": DataCoder.SaveValue(key, value.Split(',').Select(int.Parse).ToArray()); break;
            case "json": DataCoder.SaveValue(key, value); break;
        }
    }
}
