using System.Text.Json;

namespace Lanternwood.Game;

public sealed partial class UIManager {
    /// <summary>The list of panels as its file has it.</summary>
    private sealed class UIPanelTypeJson {
        public List<UIPanelInformation> infoList = [];
    }

    private sealed class UIPanelInformation : IRecordHooks {
        /// <summary>Null if the name is unknown.</summary>
        [NonSerialized] public UIPanelType? panelType;
        public string panelTypeString = "", path = "";

        public void OnBeforeWrite() { }
        public void OnAfterRead() =>
            panelType = Enum.GetNames<UIPanelType>().Contains(panelTypeString) ? Enum.Parse<UIPanelType>(panelTypeString) : null;
    }

    private void ReadPanelPaths() {
        const string file = "PanelConfig/UIPanelType";
        try {
            foreach (var info in Records.FromText<UIPanelTypeJson>(Resources.Text(file, ".json") ?? "").infoList) {
                bool isAdded = info.panelType is { } type && mPanelPathDictionary.TryAdd(type, info.path);
                if (!isAdded) Log.Error($"{file}: '{info.panelTypeString}' is unknown or there twice");
            }
        }
        catch (JsonException error) { Log.Error($"{file}: {error.Message}"); }
    }
}
