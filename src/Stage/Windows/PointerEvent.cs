using KX;

namespace Stage.Windows;

/// <summary>A press, move or release of the mouse or a finger, in stage coordinates. See <see cref="WindowObject.ToLocal"/>.</summary>
/// <param name="pointer">0 for the mouse, above 0 for a finger.</param>
public readonly record struct PointerEvent(int pointer, int button, Vector2 position);
