using KX;

namespace Stage.Windows;

/// <summary>A press, move or release of the mouse or a finger, on the stage. See <see cref="WindowObject.ToLocal"/>.</summary>
/// <param name="pointer">0 the mouse, above it a finger.</param>
public readonly record struct PointerEvent(int pointer, int button, Vector2 position);
