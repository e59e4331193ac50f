namespace Lanternwood.Game;

/// <summary>At the start of an endless run: begin at the first floor, or pay to skip a part of those that the hero has beaten.</summary>
public sealed class JumpLevelPanel : BasePanel {
    public enum JumpType { None = 1, Coins, Diamonds }

    private const int CoinJumpFrom = 50, DiamondJumpFrom = 100, FairyAbove = 50, FloorsPerProp = 20, HighestDropCap = 1001;

    [Authored] public Node jumpMiddle = null!, jumpLong = null!;
    [Authored] public Text text_middleLevel = null!, text_longLevel = null!, text_needCoin = null!, text_needDiamond = null!;
    /// <summary>The hero's best floor, and where coins and diamonds lead.</summary>
    public int maxLevel, middleLevel, longLevel;
    public int needCoin, needDiamond;

    public override void OnEnter() {
        base.OnEnter();
        GetInfo();
    }

    public void GetInfo() {
        maxLevel = EndlessManager.BestFloor(GameManager.instance.player.playerRole);
        middleLevel = maxLevel / 2;
        longLevel = maxLevel * 9 / 10;
        needCoin = 10 * middleLevel - 5 * (middleLevel % 50) + 500;
        needDiamond = 2 * (longLevel / 50) + 2;
        text_middleLevel.Value = $"{middleLevel}";
        text_longLevel.Value = $"{longLevel}";
        text_needCoin.Value = $"x {needCoin}";
        text_needDiamond.Value = $"x {needDiamond}";
        jumpMiddle.Active = maxLevel >= CoinJumpFrom;
        jumpLong.Active = maxLevel >= DiamondJumpFrom;
    }

    [Operation]
    public void OnJumpLevelClick(JumpType jumpType) {
        if (!canvasGroup.Interactable) return;
        ExTools.ButtonSound("Sound/sound_btn");
        var profile = UserDataManager.instance;
        var record = BattleDataManager.instance;
        switch (jumpType) {
            case JumpType.None:
                record.EndlessStartLevel.Value = 1;
                UIManager.Instance.BackToLastPanel();
                GameManager.instance.curLevelFloor!.OpenDoor(isEndless: false);
                break;
            case JumpType.Coins when profile.CoinValue < needCoin:
            case JumpType.Diamonds when profile.DiamondValue < needDiamond:
                UIManager.Instance.PushPanel(UIPanelType.SHOP_PANEL)?.Get<ShopPanel>()?.returnType = 2;
                break;
            case JumpType.Coins:
                if (!profile.AddCoin(-needCoin, playAnim: true)) break;
                record.JumpCoins.Value = needCoin;
                JumpLevel(middleLevel);
                break;
            case JumpType.Diamonds:
                if (!profile.AddDiamond(-needDiamond, playAnim: true)) break;
                record.JumpDiamonds.Value = needDiamond;
                JumpLevel(longLevel);
                break;
        }
    }

    public void JumpLevel(int level) {
        var run = LevelManager.instance;
        GameManager.instance.curLevelFloor!.OpenDoor(isEndless: true);
        run.endlessJumpLevel = level;
        run.Level = level - 1;
        run.scrollMaxNum = Math.Min(LevelManager.GemDropMaxNum(level), HighestDropCap);
        run.gemMaxNum = run.scrollMaxNum;
        BattleDataManager.instance.EndlessStartLevel.Value = level;
        ChooseSkillPanel.Deal(CardKind.Prop, replaceTop: true, propNum: level / FloorsPerProp);
        if (!BattleDataManager.instance.isContinueGame && level > FairyAbove) run.CreateEventTrigger(FloorEvent.Fairy, isFloorTop: true);
    }
}
