namespace Lanternwood.Game;

/// <summary>The developer's overlay in a battle: frame rate, short cuts, the room editor, and on F11 the automatic player.</summary>
public sealed class Fps_Display : Component {
    private const float m_UpdateShowDeltaTime = 0.1f, FrozenTime = 1000;
    private const int FrameRate = 1000, Plenty = 1_000_000;

    [Authored] public Text label = null!;
    [Authored] public InputField enemyId = null!, skillId = null!, level = null!;
    [Authored] public InputField hpBase = null!, barrierName = null!, levelID = null!, frameTime = null!;
    [Authored] public Button creatorBtn = null!;
    [Authored] public Node monsterTest = null!;
    [Authored] public bool bOpenFPSDisplay = true;
    public bool autoBattle, isCreator;
    public float m_FPS;

    private AutoPlayer autoPlayer = null!;
    private RoomEditor editor = null!;
    private Joystick? joy;
    private float m_LastUpdateShowTime;
    private int m_FrameUpdate;

    private static CharacterPlayer Hero => GameManager.instance.player;
    private static List<CharacterEnemy> Enemies => [.. EnemyManager.instance.enemyList];

    protected override void OnCreated() {
        Window.SetFrameLimit(FrameRate);
        joy = Node.FirstInScene<Joystick>();
        autoPlayer = new(joy);
        editor = new();
    }

    protected override void OnStart() => m_LastUpdateShowTime = Time.Real;

    protected override void OnFrame() {
        if (isCreator) editor.Update();
        if (!bOpenFPSDisplay) return;
        if (Input.WentDown(Key.F11)) {
            autoBattle = !autoBattle;
            joy?.Node.Active = true;
        }
        if (autoBattle) autoPlayer.Update();
        m_FrameUpdate++;
        float elapsed = Time.Real - m_LastUpdateShowTime;
        if (elapsed < m_UpdateShowDeltaTime) return;
        m_FPS = m_FrameUpdate / elapsed;
        m_FrameUpdate = 0;
        m_LastUpdateShowTime = Time.Real;
        label.Value = $"FPS：{m_FPS:0}";
    }

    [Operation]
    public void ToggleCreator() {
        isCreator = !isCreator;
        creatorBtn.Text = (isCreator ? "退出创造者模式" : "创造者模式").ToText();
        joy?.Enabled = !isCreator;
    }

    [Operation] public void ToggleMonsterTest() => monsterTest.Active = !monsterTest.Active;
    [Operation] public void Summon() => WithNumber(enemyId, static id => EnemyManager.instance.CreateEnemy(default, id));
    [Operation] public void AddSkill() => WithNumber(skillId, static id => Learn(id));
    [Operation] public void NextLevel() => LevelManager.instance.TestNextLevel();
    [Operation] public void FreezeEnemies() => Enemies.ForEach(static enemy => SetIdleTime(enemy, FrozenTime, FSMStatus.Idle));
    [Operation] public void ReleaseEnemies() => Enemies.ForEach(static enemy => SetIdleTime(enemy, enemy.data.ai[0], FSMStatus.Move));

    [Operation]
    public void OpenAllChapters() {
        ChapterManager.TestOpenAllChapter();
        UIManager.Instance.ShowTip("开启成功".ToText());
    }

    [Operation]
    public void JumpLevel() => WithNumber(level, static number => {
        LevelManager.instance.isJumpOff = true;
        LevelManager.instance.Level = number - 1;
    });

    [Operation]
    public void SetEnemyHp() => WithNumber(hpBase, static health => {
        foreach (var enemy in Enemies) {
            enemy.maxHp = health;
            enemy.SetHp(health);
        }
    });

    [Operation]
    public void CreateBarrier() => ObjectPool.GetInstance().GetObj(barrierName.Value)?.SetParent(LevelFloor.instance.barrierParent);

    [Operation]
    public void PowerUp() {
        switch (Hero.playerRole) {
            case PlayerRole.ALICE:
                Learn(1018);
                Hero.atkDis = new() { baseValue = 100, finalValue = 100 };
                break;
            case PlayerRole.ALIBABA: Learn(2001, 2004, 2005, 2006, 2006, 2008, 2008, 2005, 2002); break;
            case PlayerRole.LittleRedRidingHood:
                Learn([3009, .. Enumerable.Repeat(3007, 10), 3008, 3001]);
                Hero.atkDis = new() { baseValue = 500, finalValue = 500 };
                break;
            case PlayerRole.Elsa: Learn(4029, 4014, 4019, 4024, 4030, 4031); break;
        }
        SkillManager.instance.atkCd = 0.5f;
        for (int i = 0; i < 30; i++) Learn(2, 3, 2018);
        Learn(503, 502);
        foreach (var prop in (Prop_Item[])[(Prop_Item)2001, (Prop_Item)2002]) {
            PropManager.instance.AddProp(prop, isSave: true, isAdd: true);
            PropManager.instance.propList[prop] = PropManager.instance.propList.GetValueOrDefault(prop) + Plenty;
        }
        AutoPlayer.MakeUntouchable(Hero);
    }

    private static void Learn(params ReadOnlySpan<int> skills) {
        foreach (int skill in skills) SkillManager.instance.AddSkill((Skill_Type)skill, isAdd: true, isSave: true);
    }

    private static void SetIdleTime(CharacterEnemy enemy, float seconds, FSMStatus status) {
        enemy.FSMAI.statusMaxTime[FSMStatus.Idle] = seconds;
        enemy.FSMAI.ChangeStatusImmediately(status);
    }

    private static void WithNumber(InputField field, Action<int> use) {
        if (int.TryParse(field.Value, out int number)) use(number);
        else UIManager.Instance.ShowTip("UI_开发_不是数字".ToText(field.Value));
    }
}
