using KX.Content;

namespace VL2.Database;

/// <summary>
/// What carries units that fly, drawn around their bodies: three pictures, from behind, from the side and from the front, or one for all. Parts of
/// them can take the colour of the units' owner.
/// </summary>
public sealed class UnitInfoFlying : DataAsset
{
    /// <summary>The pictures at the beginning of each beat.</summary>
    public PictureId[] texturesFly1 = [];

    /// <summary>The pictures in the second half of a beat.</summary>
    public PictureId[] texturesFly2 = [];

    /// <summary>The pictures on the ground below; none for the shadow that everybody has.</summary>
    public PictureId[] texturesFlyShadow = [];
}
