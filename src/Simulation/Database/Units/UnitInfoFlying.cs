using KX.Content;

namespace VL2.Database;

public sealed class UnitInfoFlying : DatabaseItem<UnitInfoFlying>
{
    public PictureId[]? texturesFly1;
    public PictureId[]? texturesFly2;
    public PictureId[]? texturesFlyShadow;
}
