namespace Lanternwood.Game.Tests;

public sealed class Hearer : Component {
    public static readonly List<string> Heard = [];

    [Operation] public void Number(int value) => Heard.Add($"{value} from {CommonAnimatorEvent.LastEventSender?.Name}");
    [Operation] public void Words(string value) => Heard.Add(value);
    [Operation] public void Bare() => Heard.Add("bare");
    [Operation] public void OnStateChange(StateChangeEvent change) => Heard.Add($"{change.changeType} {change.stateInfo.Name}");
}

public sealed class AnimationRelayTests : GameWorld {
    public AnimationRelayTests() => Hearer.Heard.Clear();

    [Fact]
    public void What_a_clip_says_reaches_those_who_are_listed() {
        var relay = Template.FromText("""
            <Node name="door">
              <has><CommonAnimatorEvent animatorEventInt="a:Number(7); a:Number" animatorEvent="a:Words(fixed)" animatorEventListIndex="a:Words(x); a:Bare"/></has>
              <Hearer name="a"/>
            </Node>
            """).Make().Get<CommonAnimatorEvent>()!;
        relay.OnAnimatorEventInt(3);
        relay.OnAnimatorEventString("nobody");
        relay.OnAnimatorEvent();
        relay.OnAnimatorEventListIndex(1);
        Assert.Equal(["3 from door", "3 from door", "fixed", "bare"], Hearer.Heard);
        Assert.Null(CommonAnimatorEvent.LastEventSender);
        Assert.Equal("CommonAnimatorEvent: There's not enough callbacks for the index!", Assert.Throws<InvalidOperationException>(() => relay.OnAnimatorEventListIndex(2)).Message);
    }

    [Fact]
    public void A_state_sounds_while_it_lasts_and_the_game_runs() {
        Content("Sound/hum.sound", File.ReadAllText(Path.Combine(Resources.Locate(), "Sound/sound_btn.sound")));
        Content("Anim/Saw.anim", """
            clip Still 1 loop
              . x 0 0, 1 0
            clip Run 1 loop
              . x 0 0, 1 1
            state Run behaviour AnimatorStatusEvent loopSound=Sound/hum behaviour AnimatorStateEvent
            bool On
            Still -> Run when On
            Run -> Still when not On
            """);
        var music = new Node().Add<MusicManager>();
        var saw = Template.FromText("""<Node><has><Animator controller="Anim/Saw"/><Hearer/></has></Node>""").Make().Get<Animator>()!;
        saw.SetBool("On", true);
        Frames(3);
        var hum = music.Node.GetAll<SoundSource>().Single(s => s.Playing);
        Assert.Equal(1, hum.Volume);
        foreach (var (scale, volume) in new[] { (0f, 0f), (0.5f, 0f), (1f, 1f), (0f, 0f) }) {
            Time.Scale = scale;
            Frames(2);
            Assert.Equal(volume, hum.Mute ? 0 : hum.Volume);
        }
        // Sounds are switched on while the game is held: it stays silent. The next sound on that source is heard.
        MusicManager.SetEFMusicVolume(1);
        Assert.True(hum.Mute);
        saw.Node.Destroy();
        Frames(2);
        Assert.False(hum.Playing);
        Assert.Same(hum, MusicManager.PlaySoundA("Sound/hum"));
        Assert.False(hum.Mute);
        Assert.Equal("Enter Run", Hearer.Heard[0]);
    }
}
