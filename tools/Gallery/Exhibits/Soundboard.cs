using Lanternwood.Engine;

namespace Lanternwood.Gallery;

/// <summary>A button for every sound and piece of music. Music plays until it is pressed again.</summary>
public sealed class Soundboard : Exhibit {
    private const int Page = 36;

    private static List<string> Clips => Resources.In("Sound", SoundClip.Extension);

    public override IEnumerable<string> Subjects => Enumerable.Range(1, (Clips.Count + Page - 1) / Page).Select(p => p.ToString());

    public override void Build() {
        Sounds.Open();
        var top = Template.FromText("""
            <Canvas name="Canvas">
              <Image color="#22406A" stretch="all"/>
              <Node name="buttons" stretch="all" left="24" right="24" top="40" bottom="30">
                <has><GridLayout cell="216 88" spacing="12 12" align="UpperCenter"/></has>
              </Node>
            </Canvas>
            """, "Soundboard").Make();
        var source = top.Add<SoundSource>();
        source.Loop = true;
        int page = int.TryParse(Subject, out int number) ? number - 1 : 0;
        foreach (string path in Clips.Skip(page * Page).Take(Page)) {
            var clip = SoundClip.Load(path)!;
            var button = Templates.Load(clip.IsMusic ? "Ui/ButtonGold" : "Ui/ButtonNight")!.Make(top.Find("buttons")).Get<Button>()!;
            button.Text = clip.Name.Replace("sound_", "").Replace('_', ' ');
            button.Clicked.Add(() => {
                if (!clip.IsMusic) { source.PlayOver(clip); return; }
                bool stop = source.Playing && source.Clip == clip;
                source.Clip = clip;
                if (stop) source.Stop();
                else source.Play();
            });
        }
    }
}
