namespace Lanternwood.Game;

/// <summary>Fills the labels on and below its node that are named "I18n_" and a text's id.</summary>
public sealed class I18nAutoAssignment : Component {
    private const string Prefix = "I18n_";

    protected override void OnStart() {
        foreach (var label in Node.GetAllBelow<Text>(true))
            if (label.Node.Name.StartsWith(Prefix, StringComparison.Ordinal)) label.Value = label.Node.Name[Prefix.Length..].ToText();
    }
}
