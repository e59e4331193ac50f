using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

public sealed class OwnershipTests : EquipmentWorld {
    [Fact]
    public void The_tables_hold_every_piece_with_its_texts_pictures_and_prices() {
        Assert.Equal(150, StaticGroup<EquipInfo>.Infos.Count);
        foreach (var row in StaticGroup<EquipInfo>.Infos.Values) {
            var code = EquipRewardCode.Decode(row.Id);
            var piece = Manager.GetEquipData((EquipType)code.type, code.quality, unlessEntry: false, code.equipLv)!;
            Assert.Same(row, piece.StaticInfo);
            Assert.Equal(((int[])[1, 2, 5, 3, 4, 6])[code.type - 1], (int)row.parts);
            Assert.Equal(((int[])[0, 1, 1, 2, 3])[row.quality - 1], piece.effect.Count);
            Assert.All(piece.effect, entry => Assert.True(entry.StaticInfo.quality == row.quality && entry.effect_i + entry.effect_f > 0));
            Assert.True(row is { Frame: not null, Icon: not null, Name.Length: > 0, Description.Length: > 0, value: > 0 });
            Assert.Equal(row.quality > 1, row.Finish is not null);
        }
        Assert.Equal(30, StaticGroup<EquipInfo>.Infos.Values.Select(static row => row.Description).Distinct().Count());
        Assert.All(Enum.GetValues<EquipEffect>(), static effect => Assert.True(StaticText.HasText("equip_entry_" + (int)effect)));
        Assert.All(Enumerable.Range(1, Manager.GetEquipMaxLv(5, Manager.GetMaxBreakNum()) - 1), level => Assert.NotNull(Manager.GetUpgradeInfo(level)));
        // The hero reads only the whole number of these effects, and only the rate of all others.
        int[] flat = [1, 2, 3, 14, 15, 16, 17, 23, 31, 34];
        Assert.All(StaticGroup<EntryInfo>.Infos.Values, row => Assert.Equal(flat.Contains((int)row.type), row.addType == EntryAddType.Flat));
    }

    [Fact]
    public void Wearing_reports_the_change_and_quick_equip_takes_only_stronger_pieces() {
        var (plain, twin, fine, armour) = (Gear.Give(1), Gear.Give(1), Gear.Give(11), Gear.Give(4));
        Assert.Equal(Worth(1), Manager.Equip(plain, isSave: true)[EquipType.攻击]);
        var heard = Listen(EquipManager.ChangeEvent);
        Assert.All(Manager.TakeDownEquip(twin).Values, static change => Assert.Equal(0, change));
        Assert.Empty(heard);

        var changes = Manager.QuickEquip();
        Assert.Equal((Worth(11) - Worth(1), Worth(4), 0), (changes[EquipType.攻击], changes[EquipType.生命], changes[EquipType.子弹防御]));
        Assert.Equal([fine, armour], Pieces.Where(static piece => piece.isEquip));
        Gear.Give(11);
        Assert.False(Manager.CanQuickEquip());
        Assert.Equal(-Worth(4), Manager.TakeDownEquip(armour)[EquipType.生命]);
        Assert.True(Manager.CanQuickEquip());
    }

    [Fact]
    public void Lists_put_worn_pieces_first_and_sort_each_part_by_its_own_key() {
        foreach (int code in (int[])[2, 1, 41, 106, 141, 441]) Gear.Give(code);
        Gear.Give(104, worn: true);
        Gear.Give(2, worn: true);
        Manager.EquipLock(Gear.Give(45), isLock: true);
        Assert.Equal([2, 104, 441, 141, 106, 41, 1, 2, 45], Ids(Manager.GetEquipPackageInfo(excludeLock: false)));
        Assert.Equal([441, 141, 41], Ids(Manager.GetEquipPackageInfo(excludeLock: true, quality: 5)));
        Assert.Equal([41, 141, 441, 1], Ids(Manager.GetEquipPackageInfo(EquipPart.攻击部位1, excludeLock: false)));
        Assert.Equal([141], Ids(Manager.GetEquipPackageInfo(EquipPart.攻击部位1, equipLv: 10, excludeLock: true, quality: 5)));
        Assert.Equal([141, 41, 45], Ids(Manager.GetLevelClassActivityEquip(excludeLock: false, quality: 5)));

        Gear.GiveMany(41, 2);
        Assert.False(Manager.CheckCanCompound());
        var third = Gear.Give(2);
        Assert.Equal(3, Manager.CheckCanCompoundItem()["飞行单位加成_1_0"]);
        Assert.True(Manager.CheckCanCompound());
        Manager.EquipLock(third, isLock: true);
        Assert.Empty(Manager.GetCanCompoundEquip());

        static IEnumerable<int> Ids(List<EquipData> pieces) => pieces.Select(static piece => piece.Id);
    }

    [Fact]
    public void Worn_entries_are_scaled_summed_saved_and_reach_the_hero() {
        var (sword, ring) = (Gear.Give(41, level: 5, worn: true), Gear.Give(22, worn: true));
        sword.effect = [Entry(EquipEffect.攻击, flat: 10), Entry(EquipEffect.暴击, rate: 0.01f), Entry(EquipEffect.地面伤害加成, flat: 5)];
        sword.BreakNum = 1;
        ring.effect = [Entry(EquipEffect.暴击, rate: 0.02f)];
        sword.Save();
        ring.Save();
        Gear.Give(44);
        Enter(Stage.Run);
        Assert.Equal("1|5|1:10|4:0.01|2:5;2|1|4:0.02;3|0;4|0;5|0;6|0;", Manager.GetEquipEventTrackerString());
        Assert.Equal([Worth(41, level: 5), Worth(22), 0, 0, 0, 0], Manager.GetUserEquipEffect().Values.Select(static sum => sum.effect_i));
        Assert.Equal(23, Manager.GetUserEquipEntry()[EquipEffect.攻击].effect_i);
        Assert.Equal(0.01f * 1.848f + 0.02f * 1.2f, Manager.GetUserEquipEntry()[EquipEffect.暴击].effect_f, 1e-6f);
        var hero = Node.FirstInScene<CharacterPlayer>()!;
        Assert.Equal((int)RoleDataInfo.Of(hero.playerRole)!.atk + Worth(41, level: 5) + 23, hero.damageValueInfo.baseValue);

        var line = Templates.Load("Prefab/Equipment/AttributeLine")!.Make().Get<OneAttributeInfoPanel>()!;
        foreach (var (index, words) in ((int, string)[])[(4, $"Damage to fliers +{Worth(22)}"), (5, "Damage to walkers +12"), (11, "Dodge chance +5.00%"), (12, "Dodge chance +5.00%")]) {
            line.Init(index, hero.playerRole);
            Assert.Equal(words, $"{line.txt_Name.Value} {line.txt_Num.Value}");
        }
    }

    [Fact]
    public void Damaged_slots_and_pieces_are_named_and_the_rest_stays() {
        ExpectErrors("Can not create DynamicInfo from 999", "equipment slot 3", "equipment slot 4", "the list of the saved EquipData is damaged");
        var (sword, ring, rowless, unsaved) = (Gear.Give(31), Gear.Give(2, worn: true), Gear.Give(4), Gear.Give(5));
        int[] uuids = [sword.uuid, ring.uuid, rowless.uuid];
        sword.effect[0].Id = 9999;
        sword.attributeValue = 1;
        sword.Save();
        rowless.Id = 999;
        rowless.Save();
        unsaved.RemoveSaveFile();
        DataCoder.SaveValue<int[]>("equipPartItems", [sword.uuid, 0, rowless.uuid, 777]);
        Relaunch();
        Assert.Equal([uuids[0], 0, 0, 0, 0, 0], Manager.equipPartItems.Value);
        Assert.Equal([(true, 1, Worth(31)), (false, 0, Worth(2))], Pieces.Select(static piece => (piece.isEquip, piece.effect.Count, piece.attributeValue)));
        Assert.Equal(uuids, MultiDynamicGroup<EquipData>.Instance.LoadIndexes());
        Assert.Contains(Lines, static line => line.Contains("777"));
    }

    [Fact]
    public void An_old_save_moves_to_six_slots_once_and_a_new_player_is_never_compensated() {
        var (amulet, armour, boots) = (Gear.Give(3), Gear.Give(4), Gear.Give(5));
        Relaunch();
        Assert.False(DataCoder.LoadValue<bool>(EquipManager.CompensationKey));

        DataCoder.RemoveKey(EquipManager.SlotMoveKey);
        DataCoder.SaveValue<int[]>("equipPartItems", [0, amulet.uuid, boots.uuid, armour.uuid]);
        DataCoder.SaveDict("equipScrollItems", new Dictionary<EquipPart, int> { [EquipPart.防御部位2] = 7 });
        Relaunch();
        Assert.Equal([0, 0, armour.uuid, boots.uuid, amulet.uuid, 0], Manager.equipPartItems.Value);
        Relaunch();
        Assert.True(DataCoder.LoadValue<bool>(EquipManager.CompensationKey));
        Assert.Equal(7, Profile.UserItemNum(ItemType.鞋子强化劵));
    }

    [Fact]
    public void Merging_inherits_from_the_first_piece_and_is_worn_if_any_was() {
        EquipData[] three = [Gear.Give(121, level: 9), Gear.Give(121, worn: true), Gear.Give(121)];
        three[0].resetNum = 4;
        var merged = Manager.CompoundEquip(three, isSave: true)!;
        Assert.Equal([merged], Pieces);
        Assert.Equal((131, 9, 4, 2, true), (merged.Id, merged.lv, merged.resetNum, merged.effect.Count, merged.isEquip));
        Assert.Same(three[0].effect[0], merged.effect[0]);
        Assert.Single(Manager.CompoundEquip(Gear.GiveMany(11, 3), isSave: true)!.effect);
        Assert.Equal((2, 2), (TaskAndAchiveManager.CompoundEquipCount, TaskAndAchiveManager.TotalCompound));
    }

    [Fact]
    public void Refused_operations_change_nothing() {
        ExpectErrors("合成数量:2", "合成数量:1", "最高品质", "品质不同", "最高等级", "不是金色", "最大突破数", "GetEquip type:攻击  quality:6失败");
        var (plain, gold) = (Gear.GiveMany(1, 2), Gear.GiveMany(41, 3));
        var maxed = Gear.Give(11, level: 15);
        gold[0].BreakNum = Manager.GetMaxBreakNum();
        string before = EquipmentLedger.State();
        var heard = Listen(EquipManager.ChangeEvent);
        foreach (var pieces in (EquipData[][])[plain, [plain[0], plain[0], plain[0]], gold, [.. plain, maxed]]) Assert.Null(Manager.CompoundEquip(pieces, isSave: true));
        Manager.EquipLevelUp(maxed);
        Manager.EquipBreak(maxed, plain);
        Manager.EquipBreak(gold[0], gold[1..]);
        Assert.Null(Manager.GetEquip(new(1, 6, 0), isSave: true, isLimitByLv: true));
        Assert.Equal((before, -1), (EquipmentLedger.State(), maxed.NextAttributeValue()));
        Assert.Empty(heard);
    }
}
