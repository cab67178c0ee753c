namespace KX;

/// <summary>Two integers, such as a size in pixels.</summary>
public readonly record struct Vector2Int(int x, int y);
