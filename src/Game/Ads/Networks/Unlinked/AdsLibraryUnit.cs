namespace Lanternwood.Game;

/// <summary>An ad of a network whose library this build lacks. No controller makes one.</summary>
public abstract class AdsLibraryUnit<T> : AdsBaseUnit where T : AdsBaseUnit, new() {
    public static T Create(string placementID) {
        var unit = new T();
        unit.Init(placementID);
        return unit;
    }
}
