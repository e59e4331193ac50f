namespace Lanternwood.Game;

/// <summary>The track of all account levels with their rewards, and how far the player has come on it.</summary>
public sealed class AdventureLevelPanel : BasePanel {
    /// <summary>From one level to the next: half the screen.</summary>
    private const float Pitch = Canvas.Width / 2;
    private const float ItemY = 50, MarkerShift = -10, SlideTime = 0.2f, ClaimPause = 1;

    [Authored] public ScrollView scrollRect = null!;
    [Authored] public Node content = null!, ItemParent = null!, proImgBg = null!, proImg = null!;
    [Authored] public Node closeBtn = null!, getAllBtn = null!;
    [Authored] public Template line = null!, resoureItem = null!, rewardItem = null!;
    public List<DynamicLevelReward> rewards = [];
    public List<AdventureItem> itemList = [];
    /// <summary>The last claimed level.</summary>
    public int nowIdx;

    private Tween seq;

    private List<DynamicLevelReward> Waiting => rewards.FindAll(static reward => reward.state == RewardState.Claimable);
    public bool isCanGetReward => Waiting.Count > 0;
    public int startLvIdx => Waiting.FirstOrDefault()?.Id ?? 0;

    protected override void OnCreated() {
        base.OnCreated();
        rewards = UserDataManager.instance.GetAllAdventureReward();
        SetWidth(content, Pitch * rewards.Count);
        SetWidth(proImgBg, Pitch * rewards.Count);
        foreach (var (i, reward) in rewards.Index()) {
            float x = Pitch * (i + 0.5f);
            var item = (reward.IsResource ? resoureItem : rewardItem).Make(ItemParent);
            item.Rect!.AnchoredPosition = new(x, ItemY);
            itemList.Add(item.Get<AdventureItem>()!);
            var marker = line.Make(proImgBg);
            marker.Rect!.AnchoredPosition = new(x + MarkerShift, 0);
            marker.Find("等级")!.Get<Text>()!.Value = $"lv{reward.Id}";
        }
    }

    private static void SetWidth(Node node, float width) => node.Rect!.SizeDelta = node.Rect.SizeDelta with { X = width };

    public override void OnEnter() {
        base.OnEnter();
        rewards = UserDataManager.instance.GetAllAdventureReward();
        foreach (var (item, reward) in itemList.Zip(rewards)) item.Init(reward);
        SetNowIdx(rewards.FindLast(static reward => reward.state == RewardState.Claimed)?.Id ?? 0);
        SetClaiming(false);
        MovePage(startLvIdx, 0);
        RefrshRewards();
    }

    public override void OnExit() {
        seq.Kill();
        base.OnExit();
    }

    public void SetNowIdx(int idx) => nowIdx = idx;

    /// <summary>Brings a level to the middle, as far as the track's ends allow.</summary>
    public void MovePage(int lv, float duration) {
        float x = Math.Clamp(-Pitch * (lv - 2.5f), Math.Min(Canvas.Width - content.Rect!.SizeDelta.X, 0), 0);
        Tweens.Kill(content);
        scrollRect.Stop();
        if (duration == 0) {
            content.Rect.AnchoredPosition = new(x, 0);
            return;
        }
        scrollRect.Horizontal = false;
        Tween.Anchored(content, new(x, 0), duration).Unscaled().OnComplete(() => scrollRect.Horizontal = !seq.Running);
    }

    public void RefrshRewards() {
        var account = UserDataManager.instance.AccountInfo.Value;
        float share = (float)account.curExp / account.maxExp;
        SetWidth(proImg, account.accountLv switch {
            1 => share * Pitch / 2,
            UserDataManager.MaxAccountLv => Pitch * account.accountLv - 330,
            _ => Pitch * (share + account.accountLv - 1.5f),
        });
    }

    [Operation]
    public void GotoNowPro() {
        ExTools.ButtonSound("Sound/sound_btn");
        ExTools.QuickButtonAni();
        MovePage(nowIdx, SlideTime);
    }

    /// <summary>Walks along the waiting levels and claims one after the other.</summary>
    [Operation]
    public void GetAllReward() {
        seq.Kill();
        SetClaiming(isCanGetReward);
        if (!isCanGetReward) return;
        seq = Tween.Sequence(this).Unscaled();
        foreach (int level in Waiting.Select(static reward => reward.Id)) {
            seq.Wait(ClaimPause).Call(() => MovePage(level, SlideTime)).Wait(SlideTime).Call(() => GetReward(level));
        }
        seq.Call(() => SetClaiming(false));
    }

    private void SetClaiming(bool isClaiming) {
        scrollRect.Horizontal = !isClaiming;
        maskButton!.Interactable = !isClaiming;
        closeBtn.Active = !isClaiming;
        getAllBtn.Active = isCanGetReward;
    }

    public void GetReward(int lv) {
        if (itemList.Find(item => item.rewardInfo.Id == lv) is not { } item || !item.rewardInfo.Claim()) return;
        SetNowIdx(lv);
        item.GetItemAct();
        RefrshRewards();
    }

    [Operation] public void ClosePanel() => Close();
}
