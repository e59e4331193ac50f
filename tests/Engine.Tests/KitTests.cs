namespace Lanternwood.Engine.Tests;

/// <summary>The shared widgets, frames and icons as they lie in the content folder.</summary>
public sealed class KitTests : World {
    [Fact]
    public void Pictures_can_be_made_from_pixels() {
        var picture = Picture.Of("made", 2, 1, [0xFF0000FF, 0xFFFF0000]);
        using var pixels = Pictures.Draw(picture, 1);
        Assert.Equal(new SkiaSharp.SKColor(255, 0, 0), pixels.GetPixel(1, 1));
        Assert.Equal(new SkiaSharp.SKColor(0, 0, 255), pixels.GetPixel(2, 1));
    }

    [Fact]
    public void Every_shared_picture_is_sound() {
        Loop.Init(Resources.Locate());
        foreach (string folder in new[] { "Ui", "UIFrame", "UIIcon", "UIBack", "UIChapter" }) {
            foreach (string path in Pictures.In(folder)) Assert.NotNull(Pictures.Load(path));
            foreach (string path in Resources.In(folder, ".svg")) using (Pictures.Draw(Pictures.Load(path)!, 0.5f)) { }
        }
        Loop.Frame(0.02f);
        Assert.Empty(Lines);
    }

    [Fact]
    public void A_missing_or_broken_picture_is_named_and_has_a_stand_in() {
        ExpectErrors("Thing.xml:", "TEXT.svg:", "odd.frame:", "cut.svg");
        string folder = Directory.CreateTempSubdirectory("lanternwood").FullName;
        File.WriteAllText(Path.Combine(folder, "cut.svg"), "<svg viewBox='0 0 10 10'><path d='M0 ");
        File.WriteAllText(Path.Combine(folder, "text.svg"), "\nhello");
        File.WriteAllText(Path.Combine(folder, "odd.frame"), "#fff\n#fff radius\n#fff round 4");
        Loop.Init(folder);
        Assert.Null(Pictures.Load("none"));
        Assert.NotNull(Template.FromText("<Node>\n<Image picture='none'/></Node>", "Thing").Make().Child(0)!.Get<Image>()!.Picture);
        Assert.NotNull(Pictures.Load("TEXT"));
        Assert.NotNull(Pictures.Load("odd"));
        using (Pictures.Draw(Pictures.Load("cut")!, 1)) { }
        Directory.Delete(folder, true);
        Assert.Collection(Lines,
            l => Assert.StartsWith("Thing.xml:2: ", l), l => Assert.StartsWith("TEXT.svg:2: ", l),
            l => Assert.StartsWith("odd.frame:2: ", l), l => Assert.StartsWith("odd.frame:3: ", l), l => Assert.StartsWith("cut.svg", l));
    }

    [Fact]
    public void A_template_cut_short_is_named_and_seen_among_widgets_and_in_the_room() {
        ExpectErrors("Cut.xml:", "Thing.xml:", "Torn.xml:");
        var cut = Template.FromText("<Node>\n<Image", "Cut");
        Assert.NotNull(cut.Make().Get<ModelView>()!.Model);
        Assert.NotNull(cut.Make(Template.FromText("<Canvas/>").Make()).Get<Image>()!.Picture);
        Assert.NotNull(Template.FromText("<Node>\n<Use template='none'/></Node>", "Thing").Make().Child(0)!.Get<ModelView>());
        Scene("Torn", "<Scene><Node");
        Assert.Single(Node.AllInScene<Image>());
        Assert.Collection(Lines, l => Assert.StartsWith("Cut.xml:2: ", l), l => Assert.StartsWith("Thing.xml:2: ", l), l => Assert.StartsWith("Torn.xml:1: ", l));
    }
}
