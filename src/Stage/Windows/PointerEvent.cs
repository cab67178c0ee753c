using KX;

namespace Stage.Windows;

/// <summary>A mouse or finger event. <see cref="WindowObject.ToLocal"/> converts its position from the stage to an object's own space.</summary>
/// <param name="pointer">0 for the mouse, above 0 for a finger.</param>
public readonly record struct PointerEvent(int pointer, int button, Vector2 position);
