using KX.Content;

namespace VL2.Database;

/// <summary>A mine that looks like a unit.</summary>
public sealed class UnitMineInfo : DatabaseItem<UnitMineInfo>
{
    public PictureId[]? texturesResource;
    public PictureId[]? maskTexturesResource;
    public float scale;
    public float verticalAlign = -20;
}
