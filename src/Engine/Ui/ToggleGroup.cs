namespace Lanternwood.Engine;

/// <summary>Keeps at most one of the toggles below it on.</summary>
public sealed class ToggleGroup : Component {
    /// <summary>The one that is on can be switched off.</summary>
    [Authored] public bool MayBeNone;

    internal void TurnOffOthers(Toggle but, bool notify) {
        foreach (var toggle in Node.GetAllBelow<Toggle>()) {
            if (toggle != but && toggle.On) toggle.Set(false, notify);
        }
    }
}
