using KX.Content;
using ObjectType = VL2.Gameplay.Modules.DestructibleObjects.DestructibleObjectInfo.Type;

namespace VL2.Database;

/// <summary>The look of a wall or another object that closes routes.</summary>
public sealed class DestructibleObjectParametersInfo : DatabaseItem<DestructibleObjectParametersInfo>
{
    public PictureId viewResource;
}

public sealed class DestructionObjectBuildingInfo : DatabaseItem<DestructionObjectBuildingInfo>
{
    public DestructibleObjectParametersInfo? parameters;
    public ObjectType type;
    public float width = 200;
    public float height = 200;
}
