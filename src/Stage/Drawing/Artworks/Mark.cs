using KX;

namespace Stage.Drawing;

/// <summary>
/// Where something that moves by itself belongs on a picture, such as smoke on a chimney. In the picture's file it is a line that isn't drawn, with
/// the name as its class.
/// </summary>
public readonly record struct Mark(string name, Vector2 from, Vector2 to);
