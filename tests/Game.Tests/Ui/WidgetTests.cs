using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

public sealed class WidgetTests : GameWorld {
    private static readonly Vector2 middle = new(360, 640);
    private readonly Screen screen = new();

    private static T Make<T>(string xml) where T : Component => Template.FromText($"""<Canvas name="Canvas">{xml}</Canvas>""").Make().GetBelow<T>()!;

    private static PageView Pager(int pages, float sensitivity = 0) {
        var pager = Make<PageView>($"""
            <ScrollView w="600" h="400" content="pages" horizontal="true" vertical="false">
              <has><Image/><PageView content="pages" sensitivity="{sensitivity}"/></has>
              <Node name="pages" anchor="left" pivot="left"/>
            </ScrollView>
            """);
        pager.Init(pages);
        return pager;
    }

    [Theory]
    [InlineData(0.08f, 0)]
    [InlineData(0.09f, 1)]
    [InlineData(0.37f, 1)]
    [InlineData(0.38f, 2)]
    [InlineData(1.1f, 4)]
    public void A_pager_snaps_to_a_page_and_later_pages_count_half_their_distance(float release, int page) {
        var pager = Pager(5);
        pager.OnDragBegin(new());
        pager.rect.HorizontalPosition = release;
        pager.OnDragEnd(new());
        screen.Wait(1);
        Assert.Equal(page, pager.GetPageIndex());
        Assert.Equal(page / 4f, pager.rect.HorizontalPosition, 0.001f);
    }

    [Theory]
    [InlineData(5, 1)]
    [InlineData(1, 0)]
    public void A_quick_swipe_turns_one_page_and_stays_there(int pages, int page) {
        var pager = Pager(pages, sensitivity: 2);
        var turns = new List<int>();
        pager.OnPageChanged = turns.Add;
        screen.Drag(middle, middle - new Vector2(150, 0), frames: 4);
        screen.Wait(1);
        Assert.Equal(page == 0 ? [] : [page], turns);
        Assert.Equal(-300 - 600 * page, pager.content.LocalPosition.X, 0.5f);
    }

    [Fact]
    public void A_swipe_over_a_touchpad_turns_one_page_however_long_it_glides_on() {
        var pager = Pager(5);
        screen.TapAt(middle);
        for (int i = 0; i < 60; i++) {
            Input.TellWheel(-0.3f);
            Loop.Frame(i == 20 ? 0.15f : Screen.Frame);
        }
        // The last of it comes drop by drop.
        for (int i = 0; i < 3; i++) Turn(-0.1f, pause: 0.2f);
        Assert.Equal(1, pager.GetPageIndex());
        Turn(-1, pause: 0.5f);
        Assert.Equal(2, pager.GetPageIndex());
    }

    [Fact]
    public void A_stroke_over_a_mouse_wheel_counts_though_it_begins_while_the_page_still_moves() {
        var pager = Pager(5);
        screen.TapAt(middle);
        foreach (float pause in (float[])[0, 0.02f, 0.14f, 0.02f, 0.02f, 0.02f]) Turn(-1, pause);
        Assert.Equal(2, pager.GetPageIndex());
    }

    private void Turn(float notches, float pause) {
        screen.Wait(pause);
        Input.TellWheel(notches);
        screen.Frames(1);
    }

    [Theory]
    [InlineData(0.06f, false, "down up")]
    [InlineData(0.3f, false, "down press press up")]
    [InlineData(0.3f, true, "down press up")]
    public void A_held_button_repeats(float seconds, bool once, string events) {
        var button = Make<RepeatButton>($"""<Image w="100"><has><RepeatButton interval=".11" invokeOnce="{(once ? "true" : "false")}"/></has></Image>""");
        var seen = new List<string>();
        button.onClickDown.Add(() => seen.Add("down"));
        button.onPress.Add(() => seen.Add("press"));
        button.onRelease.Add(() => seen.Add("up"));
        screen.TapAt(middle, seconds);
        screen.Wait(0.3f);
        Assert.Equal(events, string.Join(' ', seen));
    }

    [Fact]
    public void A_label_shrinks_until_it_fits_and_grows_back_for_a_short_text() {
        var label = Make<Text>("""<Text w="200" h="80" size="40" value="Far more words than fit into this box"><has><TextAdaptive/></has></Text>""");
        screen.Frames(1);
        Assert.InRange(label.Size, 10, 39);
        Assert.InRange(label.PreferredHeight, 40, 80);
        label.Value = "Few";
        screen.Frames(1);
        Assert.Equal(40, label.Size);
    }

    [Fact]
    public void Each_line_gets_its_own_underline() {
        var label = Make<Text>("""<Text w="200" h="200" size="36" value="Wonderful wood"><has><TextUnderline/></has></Text>""");
        screen.Frames(2);
        Assert.Equal(label.Lines.Select(static line => new Vector2(line.Width, 3)), label.Node.GetAllBelow<Image>().Select(static rule => rule.Node.Rect!.Size));
        Assert.Equal(2, label.Lines.Count);
        Assert.Equal(label.Lines[1].Top, label.Node.Find("underline0")!.LocalPosition.Y, 0.01f);
    }

    [Theory]
    [InlineData(1080, 1920, false, false, 0)]
    [InlineData(1000, 1750, true, false, 0)]
    [InlineData(1000, 1750, false, true, 0)]
    [InlineData(1000, 2000, false, false, -45)]
    public void The_canvas_follows_the_screen_s_shape(int width, int height, bool isBattle, bool inWorld, float top) {
        ScreenAdaptive.ScreenSize = new(width, height);
        var notch = Make<BangScreenAdjust>($"""<Node stretch="all"><has><ScreenAdaptive is3DScene="{(isBattle ? "true" : "false")}"/><BangScreenAdjust/></has></Node>""");
        Assert.Equal((inWorld, top), (notch.Node.GetAbove<Canvas>()!.InWorld, notch.Node.Rect!.OffsetMax.Y));
    }

    [Fact]
    public void Small_loops_keep_their_own_clocks_while_the_game_is_paused() {
        var star = Make<Star>("""<Image scale="0"><has><Star delayTime="1"/></has></Image>""");
        var stopped = Make<Rotate>("""<Node><has><Rotate rotate="0 0 50"/></has></Node>""");
        var turning = Make<SimpleRotate>("""<Node><has><SimpleRotate RotateShaft="y" _RotationSpeed="50"/></has></Node>""");
        var bubble = Make<Bubble>("""<Node><has><Bubble time=".2"/></has></Node>""");
        Time.Scale = 0;
        screen.Wait(0.2f);
        Assert.Equal(1.065f, bubble.Node.LocalScale.X, 0.01f);
        screen.Wait(1.2f);
        Assert.Equal(1, star.Node.LocalScale.X, 0.08f);
        Assert.Equal(0.5f, star.Get<Image>()!.Alpha, 0.11f);
        Assert.Equal(Quaternion.Identity, stopped.Node.Rotation);
        Assert.Equal(-70, turning.curRotation.Y, 0.1f);
    }
}
