namespace Lanternwood.Game;

/// <summary>Announces a new medal and pays its prize.</summary>
public sealed class ChallengeSuccessPanel : CelebrationPanel {
    [Authored] public Text txt_ItemNum = null!;
    [Authored] public Image img_Player = null!;
    /// <summary>In the order of the heroes.</summary>
    [Authored] public List<Picture?> playerSpritesList = [];
    public PlayerRole playerRole;
    public int itemNum;

    private MedalData? medal;

    public void Init(MedalData? medalData) {
        if (medalData is null) return;
        medal = medalData;
        playerRole = medal.role;
        itemNum = ChapterManager.Row(medal.chapter)?.medalGet.ElementAtOrDefault((int)medal.schema) ?? 0;
        img_Player.Picture = playerSpritesList.ElementAtOrDefault((int)playerRole - 1);
        txt_ItemNum.Value = $"{itemNum}";
    }

    public override void ScaleAnimOpen() {
        MusicManager.PlaySound("Sound/sound_success");
        base.ScaleAnimOpen();
    }

    /// <summary>The medal stays new until here, so that quitting with the pop-up open loses nothing.</summary>
    [Operation]
    public void OnGetRewardClick() {
        if (medal is null) return;
        ChapterManager.SetMedalStateShow(medal);
        medal = null;
        UserDataManager.instance.AddUserItem(ItemType.勋章, itemNum, playAnim: true);
        CloseAndContinue();
    }
}
