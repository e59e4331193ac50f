namespace Lanternwood.Game;

/// <summary>A mail that the menu hands out once. Its details are text ids, empty for none.</summary>
/// <param name="MarkTaken">Runs in the frame in which the letter opens and pays; until then it is due again at the next start.</param>
public sealed record MenuMail(MailReward Reward, int Count, string Detail1, string Detail2, Action? MarkTaken = null) {
    public const string NewEquipmentFlag = "NewEquipmentLevelNew";
    private const string CompensationCheckedKey = "oneChangePart4To6CompensationCheck";
    private const string OldPlayerCheckedKey = "oneOldPlayerCheck", NoEquipmentMailKey = "oneNewEquipPlayerCheck4";
    private const int GiftQuality = 4, FirstCheckedLevel = 20;

    private static bool IsOldPlayer => !UserDataManager.instance.isNewPlayer && !UserDataManager.IsNewBranch;

    /// <summary>The first mail that is due.</summary>
    public static MenuMail? FindDue() {
        if (IsUnchecked(CompensationCheckedKey, isMeant: DataCoder.LoadValue<bool>(EquipManager.CompensationKey))) {
            return new(MailReward.Stones, 100, "UI_邮件界面_新增部位_内容_1", "UI_邮件界面_新增部位_内容_2", static () => {
                DataCoder.SaveValue(CompensationCheckedKey, true);
                DataCoder.SaveValue(EquipManager.CompensationKey, false);
            });
        }
        if (IsUnchecked(OldPlayerCheckedKey, IsOldPlayer))
            return new(MailReward.Diamonds, 500, "UI_邮件界面_新增部位_内容_1", "UI_邮件界面_VIP补偿", static () => DataCoder.SaveValue(OldPlayerCheckedKey, true));
        if (GameManager.instance.isShowEmail)
            return new(MailReward.Diamonds, 100, "", "UI_无尽模式新赛季_通知邮件", GameManager.instance.EmailShown);
        if (!PlayerImpression.CanImpressPlayerFlag(NewEquipmentFlag) || DataCoder.LoadValue<bool>(NoEquipmentMailKey)) return null;
        int levelClass = EquipManager.instance.GetLevelClass();
        if (HasWholeSet((levelClass - 1) * EquipInfo.TierStep)) return null;
        return new(MailReward.Equipment, levelClass, "", "UI_新装备_玩家补偿邮件", static () => PlayerImpression.ImpressPlayerFlag(NewEquipmentFlag));
    }

    public void ShowOn(EmailPanel panel) {
        MarkTaken?.Invoke();
        panel.Init(Reward, Count, Detail1.ToText(), Detail2.ToText());
    }

    /// <summary>A player for whom a mail is not meant at the first check never gets it.</summary>
    private static bool IsUnchecked(string key, bool isMeant) {
        if (DataCoder.LoadValue<bool>(key)) return false;
        if (!isMeant) DataCoder.SaveValue(key, true);
        return isMeant;
    }

    private static bool HasWholeSet(int tier) {
        var rows = MultiDynamicGroup<EquipData>.Instance.Infos.Values.Select(static piece => piece.StaticInfo);
        int kinds = rows.Where(row => row.lv == tier && row.quality == GiftQuality).DistinctBy(static row => row.type).Count();
        return tier >= FirstCheckedLevel && kinds >= EquipManager.SlotCount;
    }
}
