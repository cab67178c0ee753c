using KX.Content;

namespace VL2.Database;

/// <summary>
/// What carries flying units, such as wings: pictures from behind, from the side and from the front, or a single one for all views.
/// </summary>
public sealed class UnitInfoFlying : DataAsset
{
    /// <summary>The pictures for the first half of a beat.</summary>
    public PictureId[] texturesFly1 = [];

    /// <summary>The pictures for the second half of a beat.</summary>
    public PictureId[] texturesFly2 = [];

    /// <summary>The picture of the shadow; empty for the usual shadow.</summary>
    public PictureId[] texturesFlyShadow = [];
}
