using System.Numerics;

namespace Lanternwood.Engine.Tests;

public sealed class TouchProbe : Component, IPointerDown, IPointerUp, IPointerExit, IPointerClick {
    public static readonly List<string> Seen = [];
    public void OnPointerDown(PointerEvent e) => Seen.Add(Node.Name + " down");
    public void OnPointerUp(PointerEvent e) => Seen.Add(Node.Name + " up");
    public void OnPointerExit(PointerEvent e) => Seen.Add(Node.Name + " exit");
    public void OnPointerClick(PointerEvent e) => Seen.Add(Node.Name + " click");
}

public sealed class UiTests : World {
    public UiTests() => TouchProbe.Seen.Clear();

    private static Node Make(string inside) {
        var canvas = Template.FromText($"<Canvas name='Canvas'>{inside}</Canvas>").Make();
        Loop.Frame(0.02f);
        return canvas;
    }

    /// <summary>Presses at the first place, moves along the others and lets go at the last.</summary>
    private static void Swipe(params ReadOnlySpan<Vector2> places) {
        foreach (var place in places) { Input.Tell(place, true); Loop.Frame(0.02f); }
        Input.Tell(places[^1], false);
        Loop.Frame(0.02f);
    }

    [Fact]
    public void An_overlay_unit_is_a_virtual_pixel() {
        var view = Make("<ScrollView stretch='all' horizontal='true' vertical='false' content='strip'><Node name='strip' pivot='left' anchor='left' w='3600' h='1280'/></ScrollView>").Child(0)!;
        view.Get<ScrollView>()!.HorizontalPosition = 2 / 4f;
        Span<Vector3> corners = stackalloc Vector3[4];
        view.Child(0)!.Rect!.Corners(corners);
        Assert.Equal(-1440, corners[0].X, 0.01f);
        Assert.Equal(0.5f, view.Get<ScrollView>()!.HorizontalPosition, 0.001f);
    }

    [Fact]
    public void Layouts_place_who_is_there_and_grow_with_them() {
        var list = Make("<Node w='300' h='10' pivot='top' anchor='top'><has><VerticalLayout spacing='10' padding='0 5 0 5'/><SizeFitter/></has><Node name='a' h='50'/><Node active='false' h='70'/><Node name='b' h='30'/></Node>").Child(0)!;
        Assert.Equal(100, list.Rect!.Size.Y, 0.01f);
        Assert.Equal(1280 - 5 - 50 - 10 - 15, list.Find("b")!.Position.Y, 0.01f);
        list.Find("a")!.Destroy();
        _ = new Node("c", list) { Rect = new Rect { SizeDelta = new(20, 20) } };
        Layout.Run();
        Assert.Equal(70, list.Rect.Size.Y, 0.01f);
        Assert.Equal(1280 - 5 - 15, list.Find("b")!.Position.Y, 0.01f);
    }

    [Fact]
    public void Words_in_columns_have_their_final_height_at_once() {
        string column = "<has><VerticalLayout stretch='true' padding='20 20 20 20'/><SizeFitter/></has>";
        var sheet = Make($"<Node w='500'>{column}<Node>{column}<Text value='A text that takes several lines in a narrow sheet'><has><SizeFitter/></has></Text></Node></Node>").Child(0)!;
        float first = sheet.Rect!.Size.Y;
        Layout.Run();
        Assert.Equal(first, sheet.Rect.Size.Y);
    }

    private const string buttons = """
        <ScrollView w='400' h='400' content='rows'><has><Image/></has>
          <Node name='rows' h='800' w='400' anchor='top' pivot='top'>
            <Image name='one' y='350' h='100' w='400'><has><TouchProbe/></has><Image name='leaf' stretch='all' color='clear'/></Image>
            <Image name='two' y='200' h='100' w='400'><has><TouchProbe/></has></Image>
          </Node>
        </ScrollView>
        """;
    private static readonly Vector2 one = new(360, 640 + 150), two = new(360, 640), off = new(10, 10);

    public static TheoryData<Vector2[], string[]> Touches => new() {
        { [one], ["one down", "one up", "one click"] },
        { [one, one + new Vector2(0, 8)], ["one down", "one up", "one click"] },
        { [one, one + new Vector2(0, 30), one], ["one down", "one up"] },
        { [off], [] },
    };

    [Theory]
    [MemberData(nameof(Touches))]
    public void A_touch_goes_to_the_nearest_taker_and_a_drag_to_the_list(Vector2[] way, string[] heard) {
        Make(buttons);
        Swipe(way);
        Assert.Equal(heard, TouchProbe.Seen);
        Assert.Equal(heard.Length > 0 ? "one" : null, Pointer.Selected?.Name);
    }

    [Fact]
    public void A_list_follows_the_finger_and_springs_back() {
        var view = Make(buttons).Child(0)!.Get<ScrollView>()!;
        Assert.Equal(1, view.VerticalPosition, 0.001f);
        Swipe(two, two + new Vector2(0, 20), two + new Vector2(0, 120), two + new Vector2(0, 120), two + new Vector2(0, 120));
        Assert.InRange(view.VerticalPosition, 0.5f, 0.8f);
        Input.Tell(two, true);
        for (int i = 0; i < 20; i++) { Input.Tell(two - new Vector2(0, 30 * i), true); Loop.Frame(0.02f); }
        Assert.True(view.VerticalPosition > 1.01f);
        Input.Tell(two, false);
        Loop.Run(2);
        Assert.Equal(1, view.VerticalPosition, 0.001f);
        // A flick that is over before the next frame.
        Input.Tell(two, true);
        Input.Tell(two + new Vector2(0, 50), true);
        Input.Tell(two + new Vector2(0, 50), false);
        Loop.Run(0.1f);
        Assert.InRange(view.VerticalPosition, 0, 0.9f);
    }

    [Fact]
    public void A_list_shorter_than_its_window_stays_at_the_top_wherever_it_is_sent() {
        var view = Make("<ScrollView w='400' h='400' content='rows'><Node name='rows' h='100' w='400' anchor='top' pivot='top'/></ScrollView>").Child(0)!;
        view.Get<ScrollView>()!.VerticalPosition = 1;
        Assert.Equal(640 + 200, view.Child(0)!.Position.Y, 0.01f);
    }

    [Theory]
    [InlineData("", 1)]
    [InlineData("<Image color='clear' stretch='all'/>", 0)]
    [InlineData("<Image stretch='all'><has><Group touchable='false'/></has></Image>", 1)]
    public void What_lies_on_top_takes_the_touch(string cover, int clicks) {
        int heard = 0;
        var canvas = Make($"<Button w='100' h='100'><has><Image/></has></Button>{cover}");
        canvas.Child(0)!.Get<Button>()!.Clicked.Add(() => heard++);
        Swipe(new Vector2(360, 640));
        Assert.Equal(clicks, heard);
    }

    [Theory]
    [InlineData(0.1f, 0, 1, false)]
    [InlineData(0.4f, 0, 1, true)]
    [InlineData(0.1f, 40, 1, true)]
    [InlineData(0.2f, 0, 6, true)]
    public void What_a_click_uncovers_takes_no_half_of_a_double_click(float pause, float away, int clicks, bool arrives) {
        bool hasArrived = false;
        var canvas = Make("<Button stretch='all'><has><Image/></has></Button><Button stretch='all'><has><Image/></has></Button>");
        canvas.Child(0)!.Get<Button>()!.Clicked.Add(() => hasArrived = true);
        canvas.Child(1)!.Get<Button>()!.Clicked.Add(() => canvas.Child(1)!.Active = false);
        Swipe(new Vector2(360, 640));
        for (int i = 0; i < clicks; i++) {
            Loop.Run(pause);
            Swipe(new Vector2(360 + away, 640));
        }
        Assert.Equal(arrives, hasArrived);
    }

    [Fact]
    public void Nothing_beside_the_screen_takes_a_touch() {
        var button = Make("<Button x='360' w='100' h='100'><has><Image/></has></Button>").Child(0)!;
        Assert.Same(button, Assert.Single(Pointer.All(new(715, 640))).Node);
        Assert.Empty(Pointer.All(new(725, 640)));
    }

    [Fact]
    public void A_button_reacts_only_if_enabled_interactable_and_in_a_living_group() {
        int heard = 0;
        var node = Make("<Node stretch='all'><has><Group/></has><Button name='b' w='100' h='100'><has><Image/></has></Button></Node>").Child(0)!;
        var button = node.Find("b")!.Get<Button>()!;
        button.Clicked.Add(() => heard++);
        foreach (var (enabled, interactable, group) in new[] { (true, true, true), (false, true, true), (true, false, true), (true, true, false) }) {
            (button.Enabled, button.Interactable, node.Get<Group>()!.Interactable) = (enabled, interactable, group);
            Swipe(new Vector2(360, 640));
        }
        Assert.Equal(1, heard);
    }

    [Fact]
    public void In_a_group_the_old_toggle_goes_off_before_the_new_one_comes_on() {
        var row = Make("<Node stretch='all'><has><ToggleGroup/></has><Toggle name='a' on='true' x='-200'><has><Image/></has></Toggle><Toggle name='b' x='200'><has><Image/></has></Toggle></Node>").Child(0)!;
        var heard = new List<string>();
        foreach (string name in "ab".Select(c => c.ToString())) row.Find(name)!.Get<Toggle>()!.Changed.Add(on => heard.Add($"{name} {on}"));
        Swipe(new Vector2(560, 640));
        Swipe(new Vector2(560, 640));
        Assert.Equal(["a False", "b True"], heard);
        row.Find("a")!.Get<Toggle>()!.Set(true, notify: false);
        Assert.Equal(2, heard.Count);
        Assert.False(row.Find("b")!.Get<Toggle>()!.On);
    }

    [Fact]
    public void The_stick_floats_to_the_finger_and_keys_push_it_all_the_way() {
        var stick = Make("<Joystick stretch='all' ring='ring'><has><Image/></has><Node name='ring' y='-400'/></Joystick>").Child(0)!.Get<Joystick>()!;
        Input.Tell(new Vector2(200, 300), true);
        Loop.Frame(0.02f);
        Input.Tell(new Vector2(200, 300 + stick.Reach / 2), true);
        Loop.Frame(0.02f);
        Assert.Equal(new Vector2(0, 0.5f), stick.Direction);
        Joystick.ReleaseAll();
        Assert.False(stick.Held);
        Input.Tell(Key.W, true);
        Input.Tell(Key.Right, true);
        Loop.Frame(0.02f);
        Assert.Equal(1, stick.Direction.Length(), 0.001f);
        Input.LoseFocus();
        Loop.Frame(0.02f);
        Assert.False(stick.Held);
    }

    [Fact]
    public void Typing_goes_to_the_field_that_was_touched() {
        var field = Make("<InputField w='300' h='60' label='words' maxLength='5'><has><Image/></has><Text name='words' stretch='all'/></InputField>").Child(0)!.Get<InputField>()!;
        Input.TellTyped("no");
        Loop.Frame(0.02f);
        Swipe(new Vector2(360, 640));
        Input.TellTyped("林中的灯笼");
        Loop.Frame(0.02f);
        Input.Tell(Key.Backspace, true);
        Loop.Frame(0.02f);
        Assert.Equal("林中的灯", field.Value);
    }

    [Fact]
    public void What_happens_between_two_frames_is_neither_lost_nor_swapped() {
        var canvas = Make("""
            <InputField name='field' y='200' w='300' h='60'><has><Image/></has></InputField>
            <Image name='probe' w='300' h='60'><has><TouchProbe/></has></Image>
            """);
        Click(new(360, 640));
        Click(new(360, 640));
        Click(new(360, 840));
        Input.TellTyped("ab");
        Press(Key.Backspace);
        Press(Key.Backspace);
        Input.TellTyped("cd");
        Press(Key.Backspace);
        Click(new(360, 640));
        Loop.Run(1);
        string[] click = ["probe down", "probe up", "probe click"];
        Assert.Equal([.. click, .. click, .. click], TouchProbe.Seen.Where(static seen => !seen.EndsWith("exit")));
        Assert.Equal("c", canvas.Find("field")!.Get<InputField>()!.Value);

        static void Click(Vector2 place) {
            Input.Tell(place, true);
            Input.Tell(place, false);
        }
        static void Press(Key key) {
            Input.Tell(key, true);
            Input.Tell(key, false);
        }
    }

    private static Text Label(string value, string more = "size='20'") {
        var text = Make($"<Text w='200' h='200' {more}/>").Child(0)!.Get<Text>()!;
        text.Value = value;
        return text;
    }

    [Fact]
    public void Centred_lines_are_balanced() {
        var lines = Label("one one one one one one").Lines;
        Assert.Equal(2, lines.Count);
        Assert.Equal(lines[0].Width, lines[1].Width, 1);
    }

    [Theory]
    [InlineData("one one one. one one one one", "one one one. ")]
    [InlineData("林中的生物，惧怕它的光芒和灯", "林中的生物，")]
    public void Centred_lines_end_at_a_pause_if_that_takes_no_more_of_them(string value, string first) =>
        Assert.Equal([first.Length, value.Length - first.Length], Label(value).Lines.Select(static line => line.Count));

    [Theory]
    [InlineData("one", 1)]
    [InlineData("one\ntwo", 2)]
    [InlineData("a handful of words that need more than one line", 3)]
    [InlineData("林中的生物惧怕它的光芒，林中的生物", 2)]
    public void Texts_break_at_words_and_between_signs(string value, int lines) {
        var text = Label(value);
        Assert.Equal(lines, text.Lines.Count);
        Assert.Equal(lines * 24, text.PreferredHeight, 0.01f);
        Assert.All(text.Lines, l => Assert.InRange(l.Width, 1, 200));
        // The block stands in the middle; the first character at its upper left.
        Assert.Equal(lines * 12, text.Cursor(0).Y, 0.01f);
        Assert.Equal(-text.Lines[0].Width / 2, text.Cursor(0).X, 0.01f);
    }

    [Fact]
    public void Tags_colour_but_take_no_room_and_best_fit_shrinks() {
        var text = Label("<color=#FF0000>12</color>/<color=yellow>20</color>");
        Assert.Equal(5, text.CharacterCount);
        Assert.Equal(Label("12/20").PreferredWidth, text.PreferredWidth, 0.01f);
        Assert.Equal(5, Label("1 < 2").CharacterCount);
        text = Label("a handful of words", "wrap='false' bestFit='true' minSize='5' size='60'");
        _ = text.Lines;
        Assert.InRange(text.Lines[0].Width, 180, 200);
        Assert.InRange(text.ShownSize, 10, 30);
    }

    [Fact]
    public void A_template_changes_and_fills_what_it_uses() {
        ExpectErrors("Box.xml:");
        Templates.Define("Kit/Box", Template.FromText("<Image><Node name='title'><Text name='words' value='old'/></Node></Image>"));
        var node = Template.FromText("<Use template='Kit/Box'><Inside node='title'><Text name='more'/><Inside node='words' value='new'/></Inside><Inside node='nothing'/></Use>", "Box").Make();
        Assert.Equal("new", node.Find("title/words")!.Get<Text>()!.Value);
        Assert.NotNull(node.Find("title/more"));
        Assert.Equal("Box.xml:1: there is no 'nothing' inside", Assert.Single(Lines));
    }
}
