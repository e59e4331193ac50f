namespace Lanternwood.Game;

/// <summary>One letter, perhaps with a reward. It is not kept: once closed it is gone.</summary>
public sealed class EmailPanel : BasePanel {
    private const int GiftQuality = 4, MostFlying = 10;

    [Authored] public Button getBtn = null!, btn_ok = null!;
    [Authored] public Image icon = null!;
    [Authored] public Text rewardNumTxt = null!, detail2Txt = null!;
    /// <summary>The layouts of one reward and of six pieces.</summary>
    [Authored] public Node go_simple = null!, go_multi = null!, emailItemParent = null!;
    public MailReward rewardType;
    /// <summary>The amount, or the class of the pieces.</summary>
    public int rewardNum;

    private static UserDataManager Profile => UserDataManager.instance;

    // Its animator opens and closes it.
    public override void ScaleAnimOpen() => FadeIn();
    public override void CloseAni() => SetPanelActive(false);

    /// <summary>Grants the reward, so that closing the game on the letter loses nothing.</summary>
    public void Init(MailReward type, int num, string detail1, string detail2) {
        rewardType = type;
        rewardNum = num;
        go_simple.Active = type is MailReward.Coins or MailReward.Diamonds or MailReward.Stones;
        go_multi.Active = type == MailReward.Equipment;
        btn_ok.Node.Active = type == MailReward.None;
        getBtn.Node.Active = type != MailReward.None;
        getBtn.Interactable = true;
        icon.Picture = type switch {
            MailReward.Coins => Pictures.Load("UIIcon/Prop/shop_coin_1"),
            MailReward.Diamonds => Pictures.Load("UIIcon/Prop/shop_dia_1"),
            _ => Profile.GetItemInfo(ItemType.洗炼石).icon,
        };
        rewardNumTxt.Value = $"x {num}";
        detail2Txt.Value = $"{detail1}\n{detail2}";
        foreach (var old in emailItemParent.Children) old.Destroy();
        Grant();
        MusicManager.PlaySoundA("Sound/sound_open");
        Get<Animator>()!.Play("ShowEmail", start: 0);
    }

    private void Grant() {
        switch (rewardType) {
            case MailReward.Coins: Profile.AddCoin(rewardNum); break;
            case MailReward.Diamonds: Profile.AddDiamond(rewardNum); break;
            case MailReward.Stones: Profile.AddUserItem(ItemType.洗炼石, rewardNum); break;
            case MailReward.Equipment: GrantSet(levelClass: rewardNum); break;
        }
    }

    private void GrantSet(int levelClass) {
        for (int part = 1; part <= EquipManager.SlotCount; part++)
            InitEmailEquip(Templates.Load("PanelPrefab/EmailPanel/emailItem")!.Make(emailItemParent), levelClass, part, GiftQuality);
        MultiDynamicGroup<EquipData>.Instance.SaveIndexes();
    }

    private static void InitEmailEquip(Node item, int levelClass, int part, int quality) {
        item.Get<Image>()!.Picture = Pictures.Load($"UIIcon/Item/Equip/equip_bg_{quality}_{levelClass}");
        item.Find("type")!.Get<Image>()!.Picture = Pictures.Load($"UIIcon/Item/Equip/equip_icon_{part}");
        item.Find("finish")!.Get<Image>()!.Picture = Pictures.Load($"UIIcon/Item/Equip/equip_finish_{part}_{quality}");
        EquipManager.instance.GetEquip(new EquipItemInfo(part, quality, (levelClass - 1) * EquipInfo.TierStep), isSave: false, isLimitByLv: false);
    }

    /// <summary>Shows the reward on its way to the counter.</summary>
    [Operation]
    public void GetReward() {
        if (!getBtn.Interactable) return;
        getBtn.Interactable = false;
        ResourceType? flying = rewardType switch {
            MailReward.Coins => ResourceType.Coin,
            MailReward.Diamonds => ResourceType.Diamond,
            MailReward.Stones => (ResourceType)ItemType.洗炼石,
            _ => null,
        };
        if (flying is { } kind) UIManager.Instance.ShowGetResoure(kind, Math.Min(rewardNum, MostFlying));
        ClickOkBtn();
    }

    [Operation] public void ClickOkBtn() => Get<Animator>()!.Play("CloseEmail", start: 0);

    /// <summary>Called by the closing animation.</summary>
    [Operation] public void ClosePanel() => CloseAndContinue();
}
