using KX.Content;

namespace VL2.Database;

/// <summary>Another look for the units that a skill calls.</summary>
public sealed class CustomUnitSkinInfo : DatabaseItem<CustomUnitSkinInfo>
{
    public PictureId[]? skinTexturesResource;
}
