namespace Lanternwood.Game;

/// <summary>The altar lays a curse on the hero, unless he escapes by an ad.</summary>
public sealed class CursedAltarPanel : EventPanel {
    private const float ThreatenedShare = 0.15f;

    /// <summary>Only a threat: no health is taken.</summary>
    [Authored] public Text textHp = null!;

    public override void OnEnter() {
        base.OnEnter();
        GetShowText();
        EventTracker.TrackEvent("EventEscape_AD_show");
    }

    public void GetShowText() {
        ShowTexts("UI_诅咒祭坛_标题", "UI_诅咒祭坛_描述", "UI_诅咒祭坛_选择描述");
        textHp.Value = $"-{Space.Round(ThreatenedShare * Hero.baseMaxHp)}";
    }

    [Operation]
    public void OnAcceptCurseClick(bool isAccept) {
        Resolve();
        ClickSound();
        if (isAccept) Accept();
        else Escape();
    }

    private void Accept() {
        var curse = Events.GetFirstItem(Prop_Type.CURSE);
        curse = FirstTime.FirstCursedEvent.UseFor(Prop_Item.皇帝的新衣) ?? curse;
        // A run that bears every curse already gets nothing.
        if (curse.Kind == EventRewardKind.Prop) curse.GrantAndClose();
        else Close();
    }

    private void Escape() {
        EventTracker.TrackEvent("EventEscape_AD_click");
        AdManager.instance.ShowAd("Escape Curse", () => {
            EventTracker.TrackEvent("EventEscape_AD_play");
            Close();
        });
    }
}
