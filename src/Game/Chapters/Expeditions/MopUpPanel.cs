namespace Lanternwood.Game;

/// <summary>The expeditions, a row for each released chapter.</summary>
public sealed class MopUpPanel : BasePanel {
    [Authored] public Template mopUpItem = null!;
    [Authored] public Node rows = null!;

    public override void OnEnter() {
        // The last visit's rows stay until now, so that the panel does not close empty.
        while (rows.Child(0) is { } old) old.DestroyNow();
        foreach (var expedition in ChapterManager.Expeditions()) {
            if (StaticGroup<ChapterIdelInfo>.GetStaticInfoById(expedition.Id) is { needTime: > 0 }) mopUpItem.Make(rows).Get<MopUpItem>()!.Init(expedition.Id);
        }
        base.OnEnter();
    }
}
