namespace Lanternwood.Game;

/// <summary>What the player sees over the battle: level, coins, the bosses' health, skills and props.</summary>
public sealed partial class MainGamePanel : BasePanel {
    public static MainGamePanel? instance { get; private set; }

    /// <summary>A level was gained and its skill not yet chosen.</summary>
    [Hidden] public bool isLevelUp;
    /// <summary>Where coins fly to.</summary>
    public Image? coinImg;

    protected override void OnCreated() {
        base.OnCreated();
        instance = this;
    }

    public void InitEpLevel(float maxEp, int initLevel, int coinNum) { }
    public void UpateEpLevel() { }
    public void UpateCoinNum(int addCoin) { }
    public void SetExpSliderShow(bool isShow) { }
    public void ShowBossHP(int bossMaxHp, bool isInit) { }
    public void UpateBossHp() { }
    public void HideBossHp() { }
    public void ShowChooseSkillText(string skillNameText, string skillDesText) { }
    public void ShowPorp(Prop_Item item) { }
    public void ShowSkill(Skill_Type skill) { }
}
