namespace Lanternwood.Game;

/// <summary>The wheel: one free spin, then perhaps a richer one for an ad. The slot is drawn first, and the wheel eases onto it.</summary>
public sealed class LuckyTurntablePanel : EventPanel {
    public enum State { None, Start, Prepared, End, Over }

    public const int Slots = 8;
    public const string AdSpinsToday = "ADLunckyTurntable";
    private const int AdEvent = 10107, MostAdSpins = 5, CoinsPerBand = 200, DiamondsPerBand = 10, FlyingCoins = 10;
    private const float Braking = 2, ArrowRestsWithin = 1.5f, StopsWithin = 1, ShakeDelay = 0.2f, PrizeTime = 1, FoldTime = 0.1f;
    /// <summary>The spin's speeds and times are tuned for this many physics steps a second.</summary>
    private const float StepsPerSecond = 60;
    private static readonly Vector3 arrowPlace = new(0, 345, 0), wheelPlace = new(0, 108, 0);

    /// <summary>Its children are the slots, clockwise from the top.</summary>
    [Authored] public Node ItemParent = null!;
    /// <summary>What turns.</summary>
    [Authored] public Node node = null!;
    [Authored] public Node startParent = null!, adStartParnet = null!, tipGO = null!, closeBtn = null!, btnStart = null!, arrow = null!;
    [Authored] public Text residueCountTxt = null!;
    /// <summary>From small amounts to large ones.</summary>
    [Authored] public List<Picture?> coinSprs = [], diamondSprs = [];
    /// <summary>Degrees a second at full speed.</summary>
    [Authored] public int velocity = 3000;
    /// <summary>Seconds to full speed, and until it begins to stop.</summary>
    [Authored] public float AcceleateTime = 2, _minTime = 3;

    public bool isAd;
    public List<EventTurnLibUnit> eventList = [];
    public List<EventReward> itemList = [];
    public int rewardIdx;

    private State _state;
    private float _endAngle, _tmpAngle, _time, _factor;

    public State CurState {
        get => _state;
        set {
            _state = value;
            if (value == State.Over) return;
            btnStart.Active = value == State.None;
            if (value != State.None) MusicManager.PlaySoundMustPlay(value == State.Start ? "Sound/sound_card_selecting" : "Sound/sound_card_end");
        }
    }

    /// <summary>Set to a slot's angle; reads as that angle two to three turns clockwise.</summary>
    public float EndAngle {
        get => _endAngle;
        set {
            Log.Message("End Angle: " + value.ToPlain());
            _endAngle = -720 - (360 - MathF.Abs(value) % 360);
        }
    }

    private static int AdSpinsLeft => MostAdSpins - DayImpression.GetTodaySubImpressions(AdSpinsToday);
    private static bool CanOfferAdSpin =>
        AdSpinsLeft > 0 && AdManager.instance.isAdsLoad && EventManager.GetEventInfoByID(AdEvent)?.type is Event_Type.咕噜噜转盘 or Event_Type.咕噜噜转盘广告版;

    private static BattleDataManager Record => BattleDataManager.instance;

    protected override void OnStart() => Init(isAd);

    /// <summary>A continued run grants what was drawn when the game was closed before the wheel had stopped.</summary>
    public static void GoOn() {
        if (Record.WheelPrize.Value is [var kind, var id, var num]) Grant(new((EventRewardKind)kind, id, num));
    }

    public void Init(bool ad) {
        Tweens.Kill(arrow);
        arrow.LocalPosition = arrowPlace;
        StopShakingWheel();
        isAd = ad;
        if (ad) EventTracker.TrackEvent("EventRoulette_AD_show");
        CurState = State.None;
        ShowTexts("UI_转盘_标题", ad ? "UI_转盘_再来" : "UI_转盘_描述", "UI_转盘_剩余次数");
        residueCountTxt.Value = $"{AdSpinsLeft}";
        startParent.Active = !ad;
        adStartParnet.Active = ad;
        tipGO.Active = ad;
        ShowClose(ad, "UI_按钮_不用了");
        itemList = Events.GetEventItemList(eventId: ad ? AdEvent : 0);
        ShowItem(itemList);
        eventList = Row.weightInfo;
    }

    private void ShowClose(bool isShown, string textId) {
        closeBtn.Active = isShown;
        closeBtn.Get<Button>()!.Text = textId.ToText();
    }

    private void StopShakingWheel() {
        Tweens.Kill(ItemParent);
        ItemParent.LocalPosition = wheelPlace;
    }

    public void ShowItem(List<EventReward> slots) {
        for (int i = 0; i < slots.Count; i++) {
            var (kind, id, num) = slots[i];
            MarkSlot(i, isWon: false);
            var view = ItemParent.Children[i].Children[0];
            bool isCard = kind is EventRewardKind.Skill or EventRewardKind.Prop;
            view.Find("奖励图片")!.Get<Image>()!.Picture = kind switch {
                EventRewardKind.Coins => Band(coinSprs, num / CoinsPerBand),
                EventRewardKind.Diamonds => Band(diamondSprs, num / DiamondsPerBand),
                _ => slots[i].Card.Icon(id),
            };
            var amount = view.Find("奖励数量")!;
            amount.Active = !isCard;
            amount.Get<Text>()!.Value = $"{num}";
            var card = view.Find("奖励图片底")!;
            card.Active = isCard;
            card.Get<Image>()!.Picture = Pictures.Load(kind == EventRewardKind.Skill ? "UIIcon/Skill/card_bg_skill" : "UIIcon/Skill/card_bg_item");
        }

        static Picture? Band(List<Picture?> pictures, int band) => pictures[Math.Clamp(band - 1, 0, pictures.Count - 1)];
    }

    private void MarkSlot(int index, bool isWon) {
        var slot = ItemParent.Children[index];
        slot.Children[0].Active = !isWon;
        slot.Find("勾")!.Active = isWon;
    }

    [Operation]
    public void OnStartClick() {
        EventTracker.TrackEvent("EventRoulette_AD_click");
        ClickSound();
        if (!isAd || GameManager.instance.noSDK) {
            StartTurn();
            return;
        }
        AdManager.instance.ShowAd("Event Roulette", () => {
            EventTracker.TrackEvent("EventRoulette_AD_play");
            StartTurn();
        });
    }

    public void StartTurn() {
        if (isAd) DayImpression.GainTodaySubImpressionCount(AdSpinsToday, 1);
        tipGO.Active = false;
        closeBtn.Active = false;
        CurState = State.Start;
        _time = 0;
        Tween.ShakeRotation(arrow, 0.3f, 15 * Vector3.UnitZ, vibrato: 360, fades: false).Repeat(backAndForth: true).Delay(ShakeDelay).Unscaled();
        Tween.ShakePosition(ItemParent, 0.3f, new(5, 5, 0), vibrato: 180, fades: false).Repeat().Delay(ShakeDelay).Unscaled();
        // Without any weight the first slot wins.
        rewardIdx = Math.Max(RandomItemIdx(eventList), 0);
        EndAngle = (float)rewardIdx / eventList.Count * 360;
        CurState = State.Prepared;
        // From now on the prize is the player's: whoever closes the game during the spin finds it when the run goes on.
        var (kind, id, num) = itemList[rewardIdx];
        Record.WheelPrize.Value = [(int)kind, id, num];
        Resolve();
        Act("Dizzy");
    }

    /// <summary>-1 if no slot has any weight.</summary>
    public static int RandomItemIdx(List<EventTurnLibUnit> weights) => WeightInfo.GetRandomInfo(weights) is { } drawn ? weights.IndexOf(drawn) : -1;

    /// <summary>From -360 (excluded) to 0.</summary>
    public float GetCurClockwiseAngle() => (node.LocalEuler.Z - 360) % 360;

    /// <summary>On real time, so that a spin is equally long at any frame rate.</summary>
    protected override void OnFrame() {
        if (_state is State.None or State.Over) return;
        float steps = Time.RealDelta * StepsPerSecond;
        _time += steps * Time.StepLength;
        if (_state == State.End) {
            SlowDown(steps);
            return;
        }
        _factor = MathF.Min(_time / AcceleateTime, 1);
        node.Turn(0, 0, -steps * Time.StepLength * _factor * velocity);
        if (_time <= _minTime) return;
        CurState = State.End;
        _tmpAngle = GetCurClockwiseAngle();
        StopShakingWheel();
        RestArrow();
        Tween.ShakeRotation(arrow, 0.1f, 3 * Vector3.UnitZ, vibrato: 360).Repeat(backAndForth: true).Unscaled();
    }

    private void RestArrow() {
        Tweens.Kill(arrow);
        arrow.LocalRotation = Quaternion.Identity;
    }

    private void SlowDown(float steps) {
        _tmpAngle = Space.Lerp(_tmpAngle, _endAngle, 1 - MathF.Pow(1 - Braking * Time.StepLength, steps));
        node.LocalEuler = new(0, 0, _tmpAngle);
        float left = MathF.Abs(_tmpAngle - _endAngle);
        if (left <= ArrowRestsWithin) RestArrow();
        if (left > StopsWithin) return;
        _state = State.Over;
        Act("Cheer");
        GetReward(rewardIdx);
        // The skill's banner waits until play goes on.
        if (itemList[rewardIdx] is { Kind: EventRewardKind.Skill } skill) text2.Value = skill.Card.Name(skill.Id);
        ShowClose(isAd, "UI_获得道具界面_收下");
        MarkSlot(rewardIdx, isWon: true);
        Tween.Timer(this, PrizeTime).Unscaled().OnComplete(AfterSpin);
    }

    public void GetReward(int idx) => Grant(itemList[idx]);

    private static void Grant(EventReward reward) {
        Record.WheelPrize.Value = [];
        switch (reward.Kind) {
            case EventRewardKind.Coins:
                Hero.AddCoins(reward.Num);
                UIManager.Instance.ShowGetResoure(ResourceType.Coin, FlyingCoins);
                break;
            case EventRewardKind.Skill: SkillManager.instance.AddSkill((Skill_Type)reward.Id, isAdd: true, isSave: true); break;
            case EventRewardKind.Prop: GetPropPanel.Grant([(Prop_Item)reward.Id]); break;
            case EventRewardKind.Diamonds: UserDataManager.instance.AddDiamond(reward.Num, playAnim: true); break;
        }
    }

    private void AfterSpin() {
        // Closed and opened again in one frame, the wheel would be gone from that frame on. So it folds first.
        if (IsOnTop && !isAd && CanOfferAdSpin) Tween.Scale(mainGO, Axis.Y, 0, FoldTime).For(Node).Unscaled().OnComplete(CloseAndOfferAdSpin);
        else CloseAndOfferAdSpin();
    }

    /// <summary>A prop's page may have taken the wheel's place: it stays until the player closes it, and the ad wheel waits.</summary>
    private void CloseAndOfferAdSpin() {
        if (IsOnTop) Close();
        if (isAd) return;
        if (UIManager.Instance.mPanelStack.Count > 0) this.DelayCall(0, CloseAndOfferAdSpin);
        else if (CanOfferAdSpin) UIManager.Instance.Push<LuckyTurntablePanel>(UIPanelType.LUCKY_TURNTABLE_PANEL)?.Init(ad: true);
    }
}
