namespace Lanternwood.Game;

/// <summary>The witch's stall: props and skills for maximum health, or materials and equipment for diamonds. Any number can be chosen.</summary>
public sealed class WitchPanel : EventPanel {
    private const int OffersPerKind = 3, FurtherChoicePrice = 50;

    /// <summary>The caption of the contract button, and the price on it.</summary>
    [Authored] public Text text4 = null!, textHp = null!;
    [Authored] public Node btnBuy = null!, btnReturn = null!, diaNumBtn = null!;
    [Authored] public Text diaNum = null!;
    [Authored] public List<Image> chooseButtonList = [], itemGoList = [];
    /// <summary>Behind a skill, a prop, a thing for sale.</summary>
    [Authored] public List<Picture?> itemBgSprites = [];
    /// <summary>The currency.</summary>
    [Authored] public Image expendImage = null!;

    public Event_Type event_Type = Event_Type.女巫的契约;
    /// <summary>By button.</summary>
    public List<EventReward> itemList = [];
    public List<bool> isChooseList = [];

    private long shownDiamonds = -1;

    private bool IsContract => event_Type == Event_Type.女巫的契约;
    private List<EventReward> Chosen => [.. itemList.Where((_, i) => isChooseList[i])];
    public int Price => Chosen.Sum(PriceOf) + (IsContract ? FurtherChoicePrice * Math.Max(Chosen.Count - 1, 0) : 0);

    public void Init(Event_Type event_Type) {
        this.event_Type = event_Type;
        ShowTexts("UI_女巫_标题", "UI_女巫_描述", "UI_女巫_选择描述");
        if (IsContract) ClickSound();
        diaNumBtn.Active = !IsContract;
        expendImage.Picture = Pictures.Load(IsContract ? "UIIcon/Item/Scroll/event_icon_heart" : "UIIcon/Item/Scroll/g_icon_diamond");
        itemList = IsContract ? DrawContract() : [.. Events.GetEventItemList().Where(IsForSale).Take(chooseButtonList.Count)];
        isChooseList = chooseButtonList.ConvertAll(static _ => false);
        for (int i = 0; i < chooseButtonList.Count; i++) {
            itemGoList[i].Node.Active = i < itemList.Count;
            if (i < itemList.Count) ShowOffer(i);
        }
        ShowChoice();
    }

    private static List<EventReward> DrawContract() => [
        .. Row.RandomPorp(Hero.playerRole, Prop_Type.GAIN, OffersPerKind, isAllDifferent: true).Select(EventReward.Of),
        .. Row.RandomSkill(Hero.playerRole, OffersPerKind).Select(EventReward.Of),
    ];

    private static bool IsForSale(EventReward offer) =>
        offer.Kind == EventRewardKind.Material || (offer.Kind == EventRewardKind.Equipment && EquipInfo.Of(offer.Id) is not null);

    private void ShowOffer(int index) {
        var offer = itemList[index];
        var button = chooseButtonList[index];
        var piece = offer.Kind == EventRewardKind.Equipment ? EquipInfo.Of(offer.Id) : null;
        itemGoList[index].Picture = itemBgSprites[offer.Kind switch { EventRewardKind.Skill => 0, EventRewardKind.Prop => 1, _ => 2 }];
        (button.Picture, button.Node.Find("textName")!.Get<Text>()!.Value) = offer.Kind switch {
            EventRewardKind.Material => (MaterialId.Icon(offer.Id), MaterialId.Name(offer.Id)),
            EventRewardKind.Equipment => (piece!.Frame, piece.Name),
            _ => (offer.Card.Icon(offer.Id), offer.Card.Name(offer.Id)),
        };
        ShowLayer("img_icon", piece?.Icon);
        ShowLayer("finish", piece?.Finish);
        var price = itemGoList[index].Node.Find("price")!;
        price.Find("label")!.Get<Text>()!.Value = $"{PriceOf(offer)}";
        price.Find("icon")!.Get<Image>()!.Picture = expendImage.Picture;

        void ShowLayer(string child, Picture? picture) {
            var layer = button.Node.Find(child)!;
            layer.Active = picture is not null;
            layer.Get<Image>()!.Picture = picture;
        }
    }

    private static int PriceOf(EventReward offer) => offer.Kind switch {
        EventRewardKind.Skill or EventRewardKind.Prop => Space.Round(offer.Card.Price(offer.Id) * Hero.baseMaxHp),
        EventRewardKind.Equipment => EquipInfo.Of(offer.Id)!.value,
        _ => StaticGroup<ItemInfo>.GetStaticInfoById(offer.Id)?.value ?? 0,
    };

    private void ShowChoice() {
        for (int i = 0; i < chooseButtonList.Count; i++) chooseButtonList[i].Node.Find("Img_勾")!.Active = isChooseList[i];
        btnBuy.Active = isChooseList.Contains(true);
        btnReturn.Active = !btnBuy.Active;
        text4.Value = "UI_女巫_按钮".ToText();
        textHp.Value = $"- {Price}";
    }

    protected override void OnFrame() {
        if (shownDiamonds == UserDataManager.instance.DiamondValue) return;
        shownDiamonds = UserDataManager.instance.DiamondValue;
        diaNum.Value = $"{shownDiamonds}";
    }

    [Operation]
    public void OnChooseClick(int id) {
        ClickSound();
        isChooseList[id] = !isChooseList[id];
        if (isChooseList[id]) Act("Cheer");
        ShowChoice();
    }

    [Operation]
    public void OnContarctClick() {
        ClickSound();
        if (IsContract) Sign();
        else Buy();
    }

    private void Sign() {
        EventManager.PayMaxHp(Price);
        Resolve();
        List<Prop_Item> props = [];
        foreach (var offer in Chosen) {
            if (offer.Kind == EventRewardKind.Prop) props.Add((Prop_Item)offer.Id);
            else SkillManager.instance.AddSkill((Skill_Type)offer.Id, isAdd: true, isSave: true);
        }
        if (props.Count > 0) GetPropPanel.Grant(props);
        else Close();
    }

    private void Buy() {
        if (!PayDiamonds(Price)) return;
        UIManager.Instance.ShowTip("UI_女巫_飘分_购买成功".ToText());
        foreach (var offer in Chosen) {
            EventTracker.TrackEvent("sellItem", $"{(int)offer.Kind}|{offer.Id}");
            Deliver(offer);
        }
        Close();
    }

    private static void Deliver(EventReward offer) {
        if (offer.Kind == EventRewardKind.Equipment) {
            var row = EquipInfo.Of(offer.Id)!;
            EquipManager.instance.GetEquip(new((int)row.type, row.quality, row.lv), isSave: true, isLimitByLv: false);
        }
        else if (MaterialId.ItemOf(offer.Id) is { } item) UserDataManager.instance.AddUserItem(item, 1, playAnim: true);
    }

    [Operation] public void OnDesClick(int i) => itemList[i].Describe();

    [Operation]
    public void OnReturnClick() {
        Resolve();
        Close();
    }

    [Operation]
    public void OnOpenShopPanel() {
        ClickSound();
        OpenShop();
    }
}
