namespace Lanternwood.Game;

/// <summary>The share of a country's installs, in percent, that attribution may track. The row "ALL" is for the other countries.</summary>
[Table("table/table_af_control", HasTextIds = true)]
public sealed class AFControlInfo : StaticInfo {
    private const string SaveKey = "_AFCanTrack";
    private const int Everyone = 100;

    public int Android, iOS;

    /// <summary>Drawn once for each install.</summary>
    public static bool CanTrackAF { get; private set; }

    public static void Init() {
        if (!DataCoder.HasKey(SaveKey)) DataCoder.SaveValue(SaveKey, Random.Shared.Next(Everyone) < Percent());
        CanTrackAF = DataCoder.LoadValue<bool>(SaveKey);
    }

    private static int Percent() {
        StaticGroup<AFControlInfo>.Reload();
        var row = StaticGroup<AFControlInfo>.GetStaticInfoById(SDKManager.GetCountryShortName())
            ?? StaticGroup<AFControlInfo>.GetStaticInfoById("ALL");
        return row?.Android ?? Everyone;
    }
}
