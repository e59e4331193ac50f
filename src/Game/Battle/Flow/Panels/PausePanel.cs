using System.Globalization;

namespace Lanternwood.Game;

/// <summary>Pauses the run: resume, switch the sound, or give up.</summary>
public sealed class PausePanel : BasePanel {
    private const float MusicVolume = 0.5f, FadeTime = 0.5f;

    [Authored] public Text text1 = null!, text_roleHp = null!, text_roleAtt = null!;
    [Authored] public Image soundImg = null!;
    /// <summary>On, off.</summary>
    [Authored] public List<Picture?> soundImgSpr = [];

    private static SettingInfo Settings => UserDataManager.instance.PlaySettingInfo.Value;
    private static bool isOpenSound => Settings is { isMusic: true, isSoundEffect: true };

    public override void OnEnter() {
        base.OnEnter();
        text1.Value = "UI_暂停界面_标题".ToText();
        var hero = GameManager.instance.player;
        text_roleHp.Value = hero.currentHp.ToString(CultureInfo.InvariantCulture) + "/" + hero.maxHp.ToString(CultureInfo.InvariantCulture);
        text_roleAtt.Value = hero.damageValueInfo.finalValue.ToString(CultureInfo.InvariantCulture);
        RefrshSoundShow();
    }

    /// <summary>It is larger than the question that covers it, and would peek out.</summary>
    public override void OnPause() {
        base.OnPause();
        mainGO.Active = false;
    }

    public override void OnResume() {
        base.OnResume();
        mainGO.Active = true;
    }

    private void RefrshSoundShow() => soundImg.Picture = soundImgSpr[isOpenSound ? 0 : 1];

    [Operation]
    public void OnReturnGameClick() {
        Close();
        GameManager.instance.RestartGame();
    }

    [Operation]
    public void OnAudioClick() {
        ExTools.ButtonSound("Sound/sound_btn");
        bool isOn = !isOpenSound;
        Settings.isMusic = Settings.isSoundEffect = isOn;
        UserDataManager.instance.PlaySettingInfo.Save();
        MusicManager.SetBGMusicVolume(isOn ? MusicVolume : 0);
        MusicManager.SetEFMusicVolume(isOn ? 1 : 0);
        RefrshSoundShow();
    }

    [Operation]
    public void OnReturnHomeClick() {
        ExTools.ButtonSound("Sound/sound_btn");
        if (UIManager.Instance.Push<AlertPanel>(UIPanelType.ALERT_PANEL) is not { } question) return;
        question.ShowAlert(GiveUp, question.ClosePanel, "UI_退出游戏界面_说明".ToText(), "UI_退出游戏界面_标题".ToText());
        question.MarkHarmful(question.confirmButton);
    }

    private void GiveUp() {
        UserDataManager.instance.isNewPlayer = false;
        ExTools.ButtonSound("Sound/sound_btn");
        UIManager.Instance.PushPanel(UIPanelType.INTERLUDE_PANEL);
        BattleDataManager.instance.ResetData();
        UserDataManager.instance.TryoutFinish();
        GameManager.instance.FadeMusicOut(static () => ExTools.LoadScene("MainScene"), FadeTime);
    }
}
