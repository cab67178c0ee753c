using KX.Content;
using ObjectType = VL2.Gameplay.Modules.DestructibleObjects.DestructibleObjectInfo.Type;

namespace VL2.Database;

/// <summary>A kind of wall, or of anything else that closes routes.</summary>
public sealed class DestructionObjectBuildingInfo : DatabaseItem<DestructionObjectBuildingInfo>
{
    public DestructibleObjectParametersInfo? parameters;

    /// <summary>The type by which maps refer to this kind of wall.</summary>
    public ObjectType type;

    // The ground that one piece of the wall covers. Long walls have many pieces.
    public float width = 200;
    public float height = 200;
}

/// <summary>How a wall looks and sounds.</summary>
public sealed class DestructibleObjectParametersInfo : DatabaseItem<DestructibleObjectParametersInfo>
{
    /// <summary>The picture of a new piece. The pictures of cracked and fallen pieces have the same name with an ending.</summary>
    public PictureId viewResource;
    public SoundId hitSFX;
    public SoundId fallSFX;
}
