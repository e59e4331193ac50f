namespace Lanternwood.Game;

/// <summary>For developers: calls enemies by hand and tells them what to do. It stands in test scenes only.</summary>
public sealed class MonsterTest : Component {
    private const float LabelHeight = 5;
    private const int Attacks = 5;

    /// <summary>Row of the enemy to call.</summary>
    [Authored] public InputField enemyId = null!;
    [Authored] public Button control = null!, enemies = null!, skills = null!;
    /// <summary>Lists of all kinds of enemies and of all skills, with their numbers.</summary>
    [Authored] public ScrollView enemyWindow = null!, skillWindow = null!;
    /// <summary>Hangs over each enemy and says which row it is.</summary>
    [Authored] public Text label = null!;
    /// <summary>The keys 1 to 5 are attacks.</summary>
    public bool inControll;
    public Joystick? joy;

    private readonly List<Text> labels = [];

    protected override void OnCreated() {
        joy = Node.FirstInScene<Joystick>();
        Fill(enemyWindow,
            StaticGroup<EnemyData>.Infos.Values.DistinctBy(static e => e.model)
                .OrderBy(static e => e.model)
                .Select(static e => $"{e.model}  {e.Id}"));
        Fill(skillWindow, StaticGroup<SkillTableInfo>.Infos.Values.OrderBy(static s => s.Id).Select(static s => $"{s.skillname}  {s.Id}"));
    }

    private static void Fill(ScrollView window, IEnumerable<string> lines) =>
        window.Content!.GetBelow<Text>(inactive: true)!.Value += "\n" + string.Join('\n', lines);

    protected override void OnEnabled() {
        inControll = false;
        Show(enemyWindow, isShown: false);
        Show(skillWindow, isShown: false);
    }

    protected override void OnFrame() {
        control.Text = inControll ? "取消控制" : "开启控制";
        enemies.Text = enemyWindow.Node.Active ? "关闭怪物列表" : "展示怪物列表";
        skills.Text = skillWindow.Node.Active ? "关闭技能列表" : "展示技能列表";
        var all = EnemyManager.instance.enemyList;
        while (labels.Count < all.Count) labels.Add(label.Node.Copy(label.Node.Parent).Get<Text>()!);
        for (int i = 0; i < labels.Count; i++) {
            labels[i].Node.Active = i < all.Count && all[i].Alive();
            if (!labels[i].Node.Active) continue;
            labels[i].Value = all[i].data.Id.ToString();
            labels[i].Node.Rect!.AnchoredPosition = Camera.Main!.ToScreen(all[i].Node.Position + new Vector3(0, LabelHeight, 0));
        }
        for (int i = 0; inControll && i < Attacks; i++) {
            if (Input.WentDown(Key.One + i)) Attack(i);
        }
    }

    private static void Attack(int skill) {
        foreach (var enemy in EnemyManager.instance.enemyList) {
            enemy.AtkEnd();
            enemy.ClearTodoSkillList();
            enemy.AddTodoSkillList(skill);
            enemy.ChangeStatusImmediately(nameof(FSMStatus.BeAtk));
        }
    }

    [Operation]
    public void Summon() {
        if (int.TryParse(enemyId.Value, out int id)) EnemyManager.instance.CreateEnemy(default, id);
    }

    [Operation] public void Control() => inControll = !inControll;
    [Operation] public void ShowWindow() => Show(enemyWindow, !enemyWindow.Node.Active);
    [Operation] public void SkillShowWindow() => Show(skillWindow, !skillWindow.Node.Active);

    private void Show(ScrollView window, bool isShown) {
        window.Node.Active = isShown;
        if (joy.Alive()) joy.Node.Active = !enemyWindow.Node.Active && !skillWindow.Node.Active;
    }

    /// <summary>Puts every enemy into an endless idle.</summary>
    [Operation]
    public void Daze() {
        foreach (var enemy in EnemyManager.instance.enemyList) {
            enemy.AtkEnd();
            enemy.FSMAI.ChangeStatusImmediately(FSMStatus.Idle, float.PositiveInfinity);
        }
    }
}
