namespace Lanternwood.Game;

/// <summary>Pauses the run: shows the hero with his skills and props; resume, switch sound and vibration, or give up.</summary>
public sealed class PausePanel : BasePanel {
    private const float FadeTime = 0.5f;

    [Authored] public Text text1 = null!, text2 = null!, text_roleHp = null!, text_roleAtt = null!;
    [Authored] public Slider slider_roleHp = null!;
    [Authored] public RoleInfoPanel selectRoleDataInfo = null!;
    /// <summary>The hidden icons that the others are copies of, and their grids.</summary>
    [Authored] public Node skillGo = null!, propGo = null!, skillLayoutGroup = null!, propLayoutGroup = null!;
    /// <summary>Shown in an empty grid.</summary>
    [Authored] public Node noSkills = null!, noProps = null!;
    /// <summary>Behind a skill, a prop.</summary>
    [Authored] public List<Picture?> skillPropItem = [];
    [Authored] public Image soundImg = null!, shakeImg = null!;
    /// <summary>On, off.</summary>
    [Authored] public List<Picture?> soundImgSpr = [], shakeImgSpr = [];

    private static SettingInfo Settings => UserDataManager.instance.PlaySettingInfo.Value;
    private static bool isOpenSound => Settings is { isMusic: true, isSoundEffect: true };

    public override void OnEnter() {
        base.OnEnter();
        text1.Value = "UI_暂停界面_标题".ToText();
        text2.Value = "UI_暂停界面_1".ToText();
        GetSkillTypeList();
        var hero = GameManager.instance.player;
        selectRoleDataInfo.playerRole = hero.playerRole;
        selectRoleDataInfo.OnShow();
        text_roleHp.Value = $"{hero.currentHp}";
        text_roleAtt.Value = $"{hero.damageValueInfo.finalValue}";
        slider_roleHp.Max = hero.maxHp;
        slider_roleHp.Value = hero.currentHp;
        RefrshSoundShow();
        ShowShake();
    }

    private void GetSkillTypeList() {
        CardIcons.Clear(skillLayoutGroup);
        CardIcons.Clear(propLayoutGroup);
        foreach (var (index, (kind, id)) in CardIcons.Owned().Index()) {
            bool isSkill = kind == CardKind.Skill;
            var icon = CardIcons.Add(isSkill ? skillGo : propGo, isSkill ? skillLayoutGroup : propLayoutGroup, skillPropItem, kind, id);
            CardIcons.PopIn(icon, (index + 1) * CardIcons.Gap);
        }
        noSkills.Active = skillLayoutGroup.Children.Count == 0;
        noProps.Active = propLayoutGroup.Children.Count == 0;
    }

    public override void OnExit() {
        GameManager.instance.RestartGame();
        base.OnExit();
    }

    public override void OnResume() {
        base.OnResume();
        Stretch(1);
    }

    private void Stretch(float height) => Tween.Scale(mainGO, Axis.Y, height, 0.1f).For(Node).Unscaled();

    private void ShowShake() => shakeImg.Picture = shakeImgSpr[SDKManager.ShakeDeviceActive ? 0 : 1];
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
        MusicManager.SetBGMusicVolume(isOn ? MusicManager.MusicVolume : 0);
        MusicManager.SetEFMusicVolume(isOn ? 1 : 0);
        RefrshSoundShow();
        ToggleForDevelopers(MapManager.instance.testGO);
    }

    private static void ToggleForDevelopers(Node? overlay) {
        if (GameManager.instance.noSDK) overlay?.Active = !overlay.Active;
    }

    [Operation]
    public void OnShakeClick() {
        ExTools.ButtonSound("Sound/sound_btn");
        SDKManager.ShakeDeviceActive = !SDKManager.ShakeDeviceActive;
        ShowShake();
        SDKManager.ShakeDevice(ShakeDeviceMode.Short);
    }

    [Operation]
    public void OnReturnHomeClick() {
        ExTools.ButtonSound("Sound/sound_btn");
        if (UIManager.Instance.Push<AlertPanel>(UIPanelType.ALERT_PANEL) is not { } question) return;
        question.ShowAlert(GiveUp, question.ClosePanel, "UI_退出游戏界面_说明".ToText(), "UI_退出游戏界面_标题".ToText());
        question.MarkHarmful(question.confirmButton);
        // Larger than the question, it would peek out behind it.
        Stretch(0);
        GameManager.instance.Run(WarmUp.ForMenu());
        ToggleForDevelopers(Node.FirstInScene<Fps_Display>()?.Node.Find("fps"));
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
