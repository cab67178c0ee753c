using KX;

namespace Stage.Drawing;

/// <summary>
/// A place on a picture for something animated, such as smoke on a chimney. In the file it is an invisible line whose class is the name.
/// </summary>
public readonly record struct Mark(string name, Vector2 from, Vector2 to);
