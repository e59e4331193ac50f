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
        ShowWhatWaits();
    }

    /// <summary>The first hero who is back, or else the last chapter that heroes can go to.</summary>
    private void ShowWhatWaits() {
        var items = rows.GetAllBelow<MopUpItem>();
        var list = rows.GetAbove<ScrollView>()!;
        Layout.Run();
        if (items.Find(static item => item.chapterMopUpState == ChapterMopUpState.MopUpEnd) is { } waiting) list.ScrollTo(waiting.Node);
        else if (items.FindLast(static item => item.chapterMopUpState != ChapterMopUpState.Lock) is { } last)
            list.ScrollTo(last.Node, below: (list.Node.Rect!.Size.Y - last.Node.Rect!.Size.Y) / 2);
    }
}
