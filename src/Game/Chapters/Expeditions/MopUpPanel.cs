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
        if (!ShowWaitingHero()) ShowLastOpenChapter();
    }

    /// <summary>After a claim the next hero who is back may wait beyond the list's edge.</summary>
    public override void OnResume() {
        base.OnResume();
        ShowWaitingHero();
    }

    private bool ShowWaitingHero() {
        if (rows.GetAllBelow<MopUpItem>().Find(static item => item.chapterMopUpState == ChapterMopUpState.MopUpEnd) is not { } waiting) return false;
        Layout.Run();
        rows.GetAbove<ScrollView>()!.ScrollTo(waiting.Node);
        return true;
    }

    private void ShowLastOpenChapter() {
        if (rows.GetAllBelow<MopUpItem>().FindLast(static item => item.chapterMopUpState != ChapterMopUpState.Lock) is not { } last) return;
        Layout.Run();
        var list = rows.GetAbove<ScrollView>()!;
        list.ScrollTo(last.Node, below: (list.Node.Rect!.Size.Y - last.Node.Rect!.Size.Y) / 2);
    }
}
