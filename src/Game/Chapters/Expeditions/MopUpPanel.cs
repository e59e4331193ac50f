namespace Lanternwood.Game;

/// <summary>The expeditions, a row for each released chapter.</summary>
public sealed class MopUpPanel : BasePanel {
    [Authored] public Template mopUpItem = null!;
    [Authored] public Node rows = null!;

    private ScrollView Scroller => rows.GetAbove<ScrollView>()!;

    public override void OnEnter() {
        // The last visit's rows stay until now, so that the panel does not close empty.
        while (rows.Child(0) is { } old) old.DestroyNow();
        foreach (var expedition in ChapterManager.Expeditions()) {
            if (StaticGroup<ChapterIdelInfo>.GetStaticInfoById(expedition.Id) is { needTime: > 0 })
                mopUpItem.Make(rows).Get<MopUpItem>()!.Init(expedition.Id);
        }
        base.OnEnter();
        Layout.Run();
        if (WaitingHeroes() is [var first, ..]) Scroller.ScrollTo(first.Node);
        else ShowLastOpenChapter();
    }

    /// <summary>After a claim the next hero who is back may wait beyond the list's edge.</summary>
    public override void OnResume() {
        base.OnResume();
        Layout.Run();
        if (WaitingHeroes() is [var first, ..] waiting && !waiting.Exists(item => Scroller.Shows(item.Node))) Scroller.ScrollTo(first.Node);
    }

    private List<MopUpItem> WaitingHeroes() =>
        rows.GetAllBelow<MopUpItem>().FindAll(static item => item.chapterMopUpState == ChapterMopUpState.MopUpEnd);

    private void ShowLastOpenChapter() {
        if (rows.GetAllBelow<MopUpItem>().FindLast(static item => item.chapterMopUpState != ChapterMopUpState.Lock) is not { } last) return;
        Scroller.ScrollTo(last.Node, below: (Scroller.Node.Rect!.Size.Y - last.Node.Rect!.Size.Y) / 2);
    }
}
