namespace Lanternwood.Game;

/// <summary>Announces a medal. It has no template yet.</summary>
public sealed class ChallengeSuccessPanel : BasePanel {
    public void Init(MedalData? medal) { }
}
