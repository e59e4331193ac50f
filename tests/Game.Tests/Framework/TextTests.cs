namespace Lanternwood.Game.Tests;

public sealed class TextTests : GameWorld {
    public TextTests() {
        ExpectErrors("text/broken", "text/missing", "there is no text 'unknown'");
        Content("text/atx_files.txt", "text/main\r\n\ntext/broken\ntext/missing\n");
        Content("text/broken.json", "{\"a\": {\"English\"");
        Content("text/main.json", """
            {
              "hello": {"note": "x", "english": "no", "Chinese|ChineseSimplified": "你好", "English": "Hello", "Default": "Hi"},
              "bye": {"Chinese|ChineseSimplified": "再见", "English": "-", "Default": "Bye"}
            }
            """);
    }

    [Theory]
    [InlineData("en-US", "English", "Hello Bye")]
    [InlineData("zh_CN", "ChineseSimplified", "你好 再见")]
    [InlineData("ja-JP", "Japanese", "Hi Bye")]
    public void The_device_s_language_with_gaps_filled(string locale, string language, string texts) {
        Device.Locale = locale;
        StaticText.Init();
        Assert.Equal(language, StaticText.NowUseLanguage);
        Assert.Equal(texts, $"{"hello".ToText()} {"bye".ToText()}");
        Assert.Equal("", "unknown".ToText() + "".ToText());
        foreach (string bad in new[] { "text/broken", "text/missing" }) Assert.Contains(Lines, l => l.StartsWith(bad));
    }

    [Fact]
    public void Switching_takes_the_default_for_a_language_nobody_wrote() {
        StaticText.Init();
        StaticText.NowUseLanguage = "Chinese";
        Assert.Equal("你好", "hello".ToText());
        StaticText.NowUseLanguage = "Klingon";
        Assert.Equal(("Default", "Hi"), (StaticText.NowUseLanguage, "hello".ToText()));
        Assert.DoesNotContain("english", StaticText.AllowedLanguages);
    }

    [Fact]
    public void Countries_have_files_of_their_own_one_by_one() {
        Content("table/TableVersion.ini", "[Version]\nVersion=1.001\n[A]\nCountry=US,GB\n[B]\nCountry=GB FR");
        Content("table/A/table_role.json", "{}");
        Content("text/A/main.json", """{"hello": {"English": "Howdy"}}""");
        Device.Locale = "en-US";
        StaticText.Init();
        Assert.Equal("Howdy", "hello".ToText());
        Assert.Equal("table/A/table_role", CountryControl.GetCountryTablePathFromResource("table/table_role"));
        Assert.Equal("table/table_item", CountryControl.GetCountryTablePathFromResource("table/table_item"));
        Assert.Equal("text/atx_files", CountryControl.GetCountryAssetsPathFromResource("text/atx_files.json"));
        Assert.Equal("table/lang.json", CountryControl.GetCountryAssetsPathFromPersistentDataPath("text/lang.json"));
        Assert.Equal("B/x", CountryControl.ConvertToCountryPath("x", new("B", "FR")));
        Device.Locale = "de-DE";
        Assert.Equal("table/table_role", CountryControl.GetCountryTablePathFromResource("table/table_role"));
    }

    [Fact]
    public void A_text_can_name_figures_of_its_row() {
        ExpectErrors("there is no column 'bass'");
        Assert.Equal("+72% −28% 0.72s 7.92 {bass/10} {0}", RowFigures.FillIn("+{basis/10}% −{100-basis/10}% {basis/1000}s {basis*11/1000} {bass/10} {0}", static column => column == "basis" ? 720 : null));
    }

    [Fact]
    public void Labels_fill_themselves_by_their_names() {
        StaticText.Init();
        var screen = new Node("screen");
        var label = new Node("I18n_hello", new Node("hidden", screen) { Active = false }).Add<Text>();
        var other = new Node("hello", screen).Add<Text>(static t => t.Value = "own");
        screen.Add<I18nAutoAssignment>();
        Frames(1);
        Assert.Equal(("Hello", "own"), (label.Value, other.Value));
    }
}
