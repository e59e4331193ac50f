namespace Lanternwood.Game;

/// <summary>A mail that the menu hands out once. Its details are text ids, empty for none.</summary>
public sealed record MenuMail(MailReward Reward, int Count, string Detail1, string Detail2) {
    public const string NewEquipmentFlag = "NewEquipmentLevelNew";
    private const string CompensationCheckedKey = "oneChangePart4To6CompensationCheck", OldPlayerCheckedKey = "oneOldPlayerCheck", NoEquipmentMailKey = "oneNewEquipPlayerCheck4";
    private const int GiftQuality = 4, FirstCheckedLevel = 20;

    /// <summary>The first mail that is due, which is then due no more.</summary>
    public static MenuMail? TakeDue() {
        if (IsFirstCheck(CompensationCheckedKey) && DataCoder.LoadValue<bool>(EquipManager.CompensationKey)) {
            DataCoder.SaveValue(EquipManager.CompensationKey, false);
            return new(MailReward.Stones, 100, "UI_邮件界面_新增部位_内容_1", "UI_邮件界面_新增部位_内容_2");
        }
        if (IsFirstCheck(OldPlayerCheckedKey))
            return UserDataManager.instance.isNewPlayer ? null : new(MailReward.Diamonds, 500, "UI_邮件界面_新增部位_内容_1", "UI_邮件界面_VIP补偿");
        if (GameManager.instance.isShowEmail) {
            GameManager.instance.isShowEmail = false;
            return new(MailReward.Diamonds, 100, "", "UI_无尽模式新赛季_通知邮件");
        }
        if (!PlayerImpression.CanImpressPlayerFlag(NewEquipmentFlag) || DataCoder.LoadValue<bool>(NoEquipmentMailKey)) return null;
        int levelClass = EquipManager.instance.GetLevelClass();
        if (HasWholeSet((levelClass - 1) * EquipInfo.TierStep)) return null;
        PlayerImpression.ImpressPlayerFlag(NewEquipmentFlag);
        return new(MailReward.Equipment, levelClass, "", "UI_新装备_玩家补偿邮件");
    }

    public void ShowOn(EmailPanel panel) => panel.Init(Reward, Count, Detail1.ToText(), Detail2.ToText());

    private static bool IsFirstCheck(string key) {
        if (DataCoder.LoadValue<bool>(key)) return false;
        DataCoder.SaveValue(key, true);
        return true;
    }

    private static bool HasWholeSet(int tier) {
        var rows = MultiDynamicGroup<EquipData>.Instance.Infos.Values.Select(static piece => piece.StaticInfo);
        int kinds = rows.Where(row => row.lv == tier && row.quality == GiftQuality).DistinctBy(static row => row.type).Count();
        return tier >= FirstCheckedLevel && kinds >= EquipManager.SlotCount;
    }
}
