using KX;
using KX.Content;

namespace Stage.Drawing;

/// <summary>
/// A picture ready to be drawn: a place in an atlas, and a second place for the layer that takes the owner's colour.
/// Get it from <see cref="Pictures"/>.
/// </summary>
public sealed class Picture
{
    internal Picture(PictureId id, Vector2 size)
    {
        this.id = id;
        this.size = size;
    }

    public PictureId id { get; }

    /// <summary>In the units it was painted in.</summary>
    public Vector2 size { get; }

    /// <summary>Whether a part of it takes the colour of its owner.</summary>
    public bool hasOwnerLayer { get; internal set; }
}
