using System.Globalization;
using System.Text.RegularExpressions;
using Lanternwood.Bot;
using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>
/// The game itself, played up to a room by the bot: "run:12", a few seconds after it came in; "run:12@door" as it comes in; "run:2-12" in
/// chapter 2, "run:H-2-12" in its hell. Also what may lie over it.
/// </summary>
public sealed partial class Run : Exhibit {
    private const string Chinese = "-zh", Door = "@door";
    private const int FirstBoss = 10;

    public override IEnumerable<string> Subjects => ["1", "6", "10", "13", "20", "28", "5", "pause", "pause-zh", "end", "end-zh", "banner", "clear@door", "fall@door", "slain@door", "hurt@door", "heart"];
    public override float Moment => Subject.EndsWith(Door, StringComparison.Ordinal) ? 0 : Subject == "heart" ? 0.9f : 2.5f;

    public override bool HasSubject => base.HasSubject || AnyRoom().IsMatch(Subject);

    [GeneratedRegex(@"\A((H-)?[1-7]-)?[1-9][0-9]?(@door)?\z")]
    private static partial Regex AnyRoom();

    public override void Build() {
        string what = Subject.Replace(Chinese, "").Replace(Door, "");
        Device.Locale = Subject.EndsWith(Chinese, StringComparison.Ordinal) ? "zh-CN" : "en-GB";
        TestGame.OpenServices();
        VekUtils.Init();
        // Only what comes last is to be seen.
        var draw = Loop.Draw;
        Loop.Draw = null;
        var journey = new Journey { IsImmortal = true };
        if (what.Split('-') is [.., var chapter, var level]) SkipTo(journey, int.Parse(chapter), int.Parse(level), what[0] == 'H' ? SchemaType.HellSchema : SchemaType.NormalSchema);
        else journey.Play(int.TryParse(what, CultureInfo.InvariantCulture, out int room) ? room : what == "slain" ? FirstBoss : 2);
        Loop.Draw = draw;
        DropBanners();
        Loop.Run(0.1f);
        new Node("Bot") { Survives = true }.Add<Player>();
        var hero = GameManager.instance.player;
        switch (what) {
            case "pause": UIManager.Instance.PushPanel(UIPanelType.PAUSE_PANEL); break;
            case "end": GameManager.instance.StopGame(); break;
            case "hurt":
                hero.TakeDamage(new DamageInfo(hero.maxHp / 6));
                break;
            case "clear" or "slain":
                foreach (var enemy in EnemyManager.instance.enemyList.ToArray()) enemy.Dead();
                break;
            case "heart":
                hero.SetHp(hero.maxHp / 4);
                LevelManager.instance.CreateCoinAndHeart(2, RewardItemType.红心, EnemyManager.instance.enemyList[0].Node, hero.maxHp / 3);
                break;
            case "fall":
                hero.currentHp = 0;
                hero.Dead();
                break;
            case "banner":
                MainGamePanel.instance!.ShowChooseSkillText("Quick hands", "Throws follow each other faster.");
                foreach (var prop in (Prop_Item[])[Prop_Item.护身符, Prop_Item.屠龙剑]) MainGamePanel.instance.ShowPorp(prop);
                MainGamePanel.instance.ShowSkill(Skill_Type.ADDITIONAL_LIFE);
                break;
        }
    }

    /// <summary>What the bot has learned on the way would cover the room.</summary>
    private static void DropBanners() {
        var screen = MainGamePanel.instance!;
        Tweens.Kill(screen.chooseSkill);
        screen.chooseSkill.Active = false;
        screen.nextChooseSkillText.Clear();
        screen.nextChooseSkillDesText.Clear();
        screen.isShowSkillText = true;
    }

    private static void SkipTo(Journey journey, int chapter, int room, SchemaType mode) {
        journey.Begin(chapter, mode);
        LevelManager.instance.Level = room - 1;
        journey.Play(room);
        GameManager.instance.player.dodge = 1;
    }

    /// <summary>Plays on as long as somebody looks.</summary>
    private sealed class Player : Component {
        private readonly Walker walker = new();

        protected override void OnFrame() => walker.Play();
    }
}
