using KX;

namespace Stage.Drawing;

/// <summary>
/// A named place on a picture, for instance where smoke rises. In the file it is a <c>line</c> with the name as its class, or a <c>view</c> with the
/// name as its id.
/// </summary>
public readonly record struct PictureMark(string name, Vector2 from, Vector2 to);
