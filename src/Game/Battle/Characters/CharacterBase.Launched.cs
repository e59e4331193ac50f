namespace Lanternwood.Game;

// Attacks that a buff sets off. They come with the skills that need them.
partial class CharacterBase {
    public virtual void Drag(AdditionInfo buffInfo) { }
    public virtual void Comet(AdditionInfo buffInfo) { }
    public virtual void RangeThunder(float range, float radius, int precision, bool beVertigo, AdditionInfo buffInfo) { }
    public virtual void Diffuse(int precision, AdditionInfo additionInfo) { }
}
