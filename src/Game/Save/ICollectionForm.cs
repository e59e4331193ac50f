namespace Lanternwood.Game;

/// <summary>A record that carries a collection, since records themselves only hold lists.</summary>
public interface ICollectionForm {
    object Collection { get; }
}
