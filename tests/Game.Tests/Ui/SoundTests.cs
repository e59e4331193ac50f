namespace Lanternwood.Game.Tests;

public sealed class SoundTests : GameWorld {
    private const string Hit = "Sound/hit", Other = "Sound/other";

    public SoundTests() {
        foreach (string path in new[] { Hit, "Sound/far/hit", Other }) Content(path + ".sound", File.ReadAllText(Path.Combine(Resources.Locate(), "Sound/sound_btn.sound")));
        StoredSettings.Init();
        new Node().Add<MusicManager>();
    }

    public override void Dispose() {
        StoredSettings.Reset();
        base.Dispose();
    }

    [Fact]
    public void Too_much_at_once_is_left_out_but_a_click_is_heard() {
        Assert.Equal(4, new[] { Hit, "Sound/far/hit", Hit, Hit, Hit }.Count(p => MusicManager.PlaySoundA(p) is not null));
        for (int i = 0; i < 6; i++) Assert.NotNull(MusicManager.PlaySoundLoop(Other));
        Assert.Null(MusicManager.PlaySoundLoop(Other));
        Assert.Null(MusicManager.PlaySoundA(Other));
        MusicManager.PlaySoundMustPlay(Hit);
        Frames(200);
        Assert.NotNull(MusicManager.PlaySoundA(Hit));
        MusicManager.ClearAll();
        Assert.Equal(4, Enumerable.Range(0, 9).Count(_ => MusicManager.PlaySoundA(Other) is not null));
    }

    [Fact]
    public void Volumes_are_kept_apart_and_for_the_next_start() {
        MusicManager.SetBGMusicVolume(0.5f);
        MusicManager.SetEFMusicVolume(0);
        Assert.Equal((0.5f, 0f), (MusicManager.backMusicSource!.Volume, MusicManager.soundSource!.Volume));
        Assert.Equal(0, MusicManager.PlaySoundA(Hit)!.Volume);
        new Node().Add<MusicManager>();
        Assert.Equal((0.5f, 0f), (MusicManager.backMusicSource.Volume, MusicManager.PlaySoundA(Hit)!.Volume));
    }

    [Fact]
    public void A_sound_for_a_while_counts_the_games_time() {
        MusicManager.PlaySoundByTime(Hit, 2);
        Frames(1);
        var source = MusicManager.instance!.Node.GetAll<SoundSource>().Single(s => s.Playing);
        Time.Scale = 0;
        Frames(200);
        Assert.True(source.Playing);
        Time.Scale = 1;
        Frames(101);
        Assert.False(source.Playing);
    }
}
