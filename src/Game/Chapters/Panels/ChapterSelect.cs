namespace Lanternwood.Game;

/// <summary>The menu's chapter page. So far it only starts the chapter played last.</summary>
public sealed class ChapterSelect : Component {
    public static ChapterSelect? instance { get => field.OrNone(); private set; }

    protected override void OnCreated() => instance = this;

    [Operation]
    public void StartGame() {
        ExTools.ButtonSound("Sound/sound_btn_start");
        BattleDataManager.instance.isContinueGameRecord = false;
        GameManager.instance.selectSchemaType = SchemaType.NormalSchema;
        BattleDataManager.instance.Mode.Value = SchemaType.NormalSchema;
        GameManager.instance.StartGame(UserDataManager.instance.LastChapter.Value);
    }

    public int JumpSignInType() => 1;
    public void NewMedalShow() { }
    public void RefrshSevenDay() { }
    public void RefrshVIPMonthCardBtn() { }
    public void RefrshEveryDayGift() { }
    public void RefrshTimeGift() { }
    public void SetSchemaBtnState(bool openEndless) { }
    public void SetHeroSchemaState() { }
}
