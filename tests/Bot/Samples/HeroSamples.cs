/*
 * Pushes one hero's first skill panel during a run, with no set-up.
 */
namespace Lanternwood.Bot;

internal static class HeroSamples {
    [Sample(UIPanelType.ELSAFIRSTSKILL_PANEL, In = Stage.Run, Wait = 0.5f)]
    private static void ElsaFirstCard() => UIManager.Instance.PushPanel(UIPanelType.ELSAFIRSTSKILL_PANEL);
}
