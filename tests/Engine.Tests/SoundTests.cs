using System.Numerics;

namespace Lanternwood.Engine.Tests;

public sealed class SoundTests : World {
    private readonly string folder = Directory.CreateTempSubdirectory("lanternwood-sound").FullName;

    public override void Dispose() {
        Directory.Delete(folder, true);
        base.Dispose();
    }

    private SoundClip Clip(string recipe, string name = "one") {
        Directory.CreateDirectory(Path.Combine(folder, "Sound"));
        File.WriteAllText(Path.Combine(folder, "Sound", name + ".sound"), recipe);
        Loop.Init(folder);
        return SoundClip.Load("Sound/" + name)!;
    }

    private static SoundSource Source(Node? parent = null) {
        var node = new Node("source");
        node.SetParent(parent);
        return node.Add<SoundSource>();
    }

    [Fact]
    public void A_layer_is_as_loud_as_its_volume_says_however_soft() {
        double soft = Share(".03");
        double louder = Share(".1");
        Assert.InRange(louder / soft, 3, 3.7);

        // The noise sounds after the tone, so each can be measured by itself.
        static double Share(string volume) {
            short[] take = Studio.Render(RecipeReader.Read($"sine pitch 440 fall .3\nnoise at .5 fall .3 volume {volume}", "two")!).Take(0).ToArray();
            return Level(take[(Studio.Rate / 2)..]) / Level(take[..(Studio.Rate / 2)]);
        }

        static double Level(short[] samples) => Math.Sqrt(samples.Sum(static sample => (double)sample * sample));
    }

    [Fact]
    public void Takes_and_straying_repeats_differ_in_pitch_also_where_it_is_written_in_hertz() {
        var sound = Studio.Render(RecipeReader.Read("takes 3\nsine pitch 440 fall .9  repeat 2 1  stray .3", "two")!);
        Assert.Equal(4, new[] { Crossings(0, 0), Crossings(1, 0), Crossings(2, 0), Crossings(0, 1) }.Distinct().Count());

        int Crossings(int take, int second) {
            var half = sound.Take(take).Slice(second * Studio.Rate, Studio.Rate / 2).ToArray();
            return half.Zip(half.Skip(1)).Count(static pair => pair.First < 0 != pair.Second < 0);
        }
    }

    [Fact]
    public void Without_a_device_clips_last_their_length_whatever_the_time_scale() {
        var clip = Clip("length 1\nsine fall 3");
        Assert.Equal(("one", 1f), (clip.Name, clip.Length));
        Time.Scale = 0;
        SoundSource once = Source(), fast = Source(), looped = Source(), empty = Source(), again = Source();
        fast.Pitch = 2;
        looped.Loop = true;
        foreach (var source in (SoundSource[])[once, fast, looped, again]) { source.Clip = clip; source.Play(); }
        empty.Play();
        Assert.False(empty.Playing);
        Loop.Run(0.7f);
        Assert.Equal((true, false, true), (once.Playing, fast.Playing, looped.Playing));
        again.Play();
        Loop.Run(0.5f);
        Assert.Equal((false, true, true), (once.Playing, looped.Playing, again.Playing));
        looped.Stop();
        Assert.False(looped.Playing);
    }

    [Fact]
    public void All_sources_on_a_node_and_its_active_children_stop_together() {
        var clip = Clip("length 1\nsine");
        var top = new Node("top");
        SoundSource own = top.Add<SoundSource>(), below = Source(top), apart = Source();
        foreach (var source in (SoundSource[])[own, below, apart]) { source.Clip = clip; source.Play(); }
        SoundSource.StopAll(top);
        Assert.Equal((false, false, true), (own.Playing, below.Playing, apart.Playing));
        apart.Node.Active = false;
        apart.Play();
        Assert.False(apart.Playing);
    }

    [Theory]
    [InlineData("sine fall .1\nsine loudness 3", "Sound/one.sound:2: a layer has no 'loudness'")]
    [InlineData("sine fall", "Sound/one.sound:1: something is missing at the end of the line")]
    [InlineData("# nothing", "Sound/one.sound:1: makes no sound")]
    [InlineData("use nobody", "Sound/one.sound:1: there is no 'nobody' to use")]
    [InlineData("use one", "Sound/one.sound:1: uses too many files, or itself")]
    [InlineData("voice a\nsine\npart p\n a C5 | H5", "Sound/one.sound:4: 'H5' of a is no note")]
    [InlineData("voice a\nsine\npart p\n a C5\norder p q", "Sound/one.sound:5: there is no part 'q'")]
    public void A_wrong_recipe_names_its_line_and_is_silent(string recipe, string complaint) {
        ExpectErrors("Sound/one.sound:", "Sound/missing");
        var clip = Clip(recipe);
        Assert.Contains(complaint, Lines);
        Assert.Equal(0, clip.Length);
        var source = Source();
        source.Clip = clip;
        source.Play();
        Assert.False(source.Playing);
        Assert.Null(SoundClip.Load("Sound/missing"));
    }

    [Fact]
    public void Written_music_becomes_the_right_notes() {
        Clip("voice harp from C4\nsine\nvoice flute\nsine", "band");
        var recipe = RecipeReader.Read("""
            use band
            tempo 60
            key 2
            part tune
              chords  C | F/A G
              flute   E5 - . F5+A5!
            part low
              harp    1 3 | * 2
            order tune+low
            """, "Sound/song")!;
        string Played(string voice) => string.Join(", ", recipe.Notes.Where(n => n.Voice.Name == voice).Select(n => FormattableString.Invariant($"{n.Key}@{n.Start:0.##}x{n.Held:0.##}")));
        // Two semitones up. The flute's one bar comes twice; F over A counts from the A.
        Assert.Equal("78@0x2, 79@3x1, 83@3x1, 78@4x2, 79@7x1, 83@7x1", Played("flute"));
        Assert.StartsWith("62@0x2, 69@2x2, 62@4x2, 67@4x2, 71@4x2, 73@6x2", Played("harp"));
    }

    [Theory]
    [InlineData("sine")]
    [InlineData("triangle")]
    [InlineData("saw")]
    [InlineData("square")]
    [InlineData("pluck")]
    public void Every_wave_is_in_tune(string wave) {
        const double pitch = 587.33;
        short[] take = Studio.Render(RecipeReader.Read($"{wave} pitch {pitch} fall 4", wave)!).Take(0).ToArray();
        // How far the tone turns against a perfect one from one tenth of a second to the next.
        Complex Turn(int from) => Enumerable.Range(from, 4410).Aggregate(Complex.Zero, (sum, i) => sum + take[i] * Complex.FromPolarCoordinates(1, -Math.Tau * pitch * i / Studio.Rate));
        double drift = (Turn(8820) / Turn(4410)).Phase / Math.Tau / 0.1;
        Assert.InRange(1200 * Math.Log2((pitch + drift) / pitch), -3, 3);
    }

    [Fact]
    public void Music_loops_without_a_seam() {
        var recipe = RecipeReader.Read("""
            tempo 200
            voice harp  reverb .5  stray .01
            pluck  fall 1
            part start
              harp C4 E4
            part round
              harp C4 E4 G4 . | A4 . F4 C5 | C4 E4 G4 . | A4 . F4 C5 | C4 E4 G4 . | A4 . F4 C5
            order start round
            loop round
            """, "song")!;
        var music = Studio.Render(recipe);
        short[] take = music.Take(0).ToArray();
        int worst = 0;
        for (int i = 1; i <= 2000; i++) worst = Math.Max(worst, Math.Abs(take[music.LoopFrom * 2 - i] - take[music.LoopTo * 2 - i]));
        Assert.InRange(worst, 0, 40);
        Assert.Equal(7.2, (music.LoopTo - music.LoopFrom) / (double)Studio.Rate, 3);
    }

    [Fact]
    public async Task The_mixer_follows_its_sources_without_clicks_and_never_overloads() {
        var clip = Clip("sine pitch 200 hold 5 attack .05");
        await clip.Prepare();
        var mixer = new Mixer();
        var source = Source();
        float[] buffer = new float[2 * 512];
        float Loudest(int buffers, out float jump) {
            float most = 0, last = buffer[^2];
            jump = 0;
            for (int b = 0; b < buffers; b++) {
                mixer.Follow(0.01f);
                mixer.Mix(buffer);
                for (int i = 0; i < buffer.Length; i += 2) {
                    most = Math.Max(most, Math.Abs(buffer[i]));
                    jump = Math.Max(jump, Math.Abs(buffer[i] - last));
                    last = buffer[i];
                }
            }
            return most;
        }
        mixer.Start(source, clip, overlay: false);
        float full = Loudest(20, out float smooth);
        Assert.InRange(full, 0.15f, 0.9f);

        source.Volume = 0.5f;
        Loudest(5, out _);
        Assert.Equal(full / 2, Loudest(10, out _), 2);
        source.Mute = true;
        Loudest(5, out float muting);
        Assert.Equal(0, Loudest(5, out _));
        source.Mute = false;
        Loudest(5, out _);
        mixer.Stop(source, overlays: true);
        Loudest(5, out float stopping);
        Assert.Equal(0, mixer.Sounding);
        Assert.True(muting < smooth * 1.5f && stopping < smooth * 1.5f, $"clicks: {smooth} {muting} {stopping}");

        source.Volume = 1;
        for (int i = 0; i < 2; i++) mixer.Start(source, clip, overlay: true);
        // The same clip twice at once is hardly louder than once.
        Assert.InRange(Loudest(20, out _) / full, 1.2f, 1.4f);
        for (int i = 0; i < 40; i++) mixer.Start(source, clip, overlay: true);
        Assert.InRange(Loudest(20, out _), 0.5f, 0.81f);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Loudest(1000, out _);
        // A collection meanwhile counts the unused rest of the thread's 8 kB; the smallest object a buffer would come to three times that.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 8192);
    }

    [Fact]
    public void All_recipes_of_the_game_can_be_played() {
        Loop.Init(Resources.Locate());
        var paths = Resources.In("Sound", SoundClip.Extension);
        Assert.NotEmpty(paths);
        Assert.All(paths, p => Assert.True(SoundClip.Load(p)!.Length > 0, p));
        Assert.Empty(Lines);
    }
}
