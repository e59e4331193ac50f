namespace Lanternwood.Engine;

/// <summary>Looks that live by the game's clock, with or without a picture.</summary>
internal interface IEffect {
    void Tick(float delta);
}
