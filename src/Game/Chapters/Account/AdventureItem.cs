namespace Lanternwood.Game;

/// <summary>A card on the track of account levels.</summary>
public abstract class AdventureItem : Component {
    [Authored] public Image iconBig = null!;
    [Authored] public Text descTxt = null!;
    /// <summary>The stamp of a claimed reward, and the shine of a waiting one.</summary>
    [Authored] public Node getImg = null!, shine = null!;
    public DynamicLevelReward rewardInfo = null!;

    public virtual void Init(DynamicLevelReward reward) {
        rewardInfo = reward;
        iconBig.Picture = reward.Icon;
        getImg.Active = reward.state == RewardState.Claimed;
        shine.Active = reward.state == RewardState.Claimable;
    }

    public void GetItemAct() {
        Init(rewardInfo);
        getImg.LocalScale = new(1.2f);
        Tween.Scale(getImg, 1, 0.1f).Unscaled();
    }
}
