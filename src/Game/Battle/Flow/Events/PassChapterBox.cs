namespace Lanternwood.Game;

/// <summary>The chest in the last room of a chapter.</summary>
public sealed class PassChapterBox : Component {
    public static PassChapterBox? instance { get => field.OrNone(); private set; }

    /// <summary>What it holds.</summary>
    public int coinNum;

    protected override void OnCreated() => instance = this;

    public void CreateBox() => Get<Animator>()?.Play("ShowBox");
}
