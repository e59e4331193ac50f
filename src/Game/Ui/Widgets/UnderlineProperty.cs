namespace Lanternwood.Game;

/// <summary>The rule for one line of a label; its position is its left end in the label's space.</summary>
public readonly record struct UnderlineProperty(Color _color, Vector3 _position, float _width, float _height, Vector2 _privot);
