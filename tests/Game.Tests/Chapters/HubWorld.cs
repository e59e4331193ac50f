using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

/// <summary>The menu of a player whose guided run is over.</summary>
public abstract class HubWorld : ScreenWorld {
    protected const SchemaType Normal = SchemaType.NormalSchema, Endless = SchemaType.EndlessSchema, Heroic = SchemaType.HeroSchema, Hell = SchemaType.HellSchema;
    protected const PlayerRole Hero = PlayerRole.ALIBABA;

    protected static UserDataManager Profile => UserDataManager.instance;
    protected static ChapterSelect Hub => ChapterSelect.instance!;
    protected static EnergyClock Energy => EnergyManager.GetClock(UserDataManager.EnergyClockName)!;
    protected string Tip => screen.Read("TipTxt");

    protected void EnterHub(int finished = 0, SchemaType mode = Normal) {
        Enter(Stage.Menu);
        var hero = DynamicRoleState.Of(Hero)!;
        hero.isFirstPlay = false;
        hero.Save();
        Players.Finish(finished);
        Profile.CurSchemaTypeRecord(mode);
        DataCoder.RemoveKey("SchemaChapter");
        screen.ReloadMenu();
    }

    protected static string States(SchemaType mode) => string.Concat(Enumerable.Range(1, ChapterManager.Count).Select(chapter => (int)ChapterManager.Record(mode, chapter)!.state));

    /// <summary>Presses a button twice within one frame.</summary>
    protected void PressTwice(string path) {
        screen.Until(() => screen.CanTap(path));
        var button = screen.Find(path).Get<Button>()!;
        button.Click();
        button.Click();
    }
}
