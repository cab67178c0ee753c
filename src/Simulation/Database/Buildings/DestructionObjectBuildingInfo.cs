using KX.Content;
using ObjectType = VL2.Gameplay.Modules.DestructibleObjects.DestructibleObjectInfo.Type;

namespace VL2.Database;

/// <summary>A kind of wall, or of anything else that closes routes.</summary>
public sealed class DestructionObjectBuildingInfo : DatabaseItem<DestructionObjectBuildingInfo>
{
    public DestructibleObjectParametersInfo? parameters;

    /// <summary>The kind of wall, by which maps name it.</summary>
    public ObjectType type;

    // The ground that one of its pieces covers. Long walls have many pieces.
    public float width = 200;
    public float height = 200;
}

/// <summary>How a wall looks and sounds.</summary>
public sealed class DestructibleObjectParametersInfo : DatabaseItem<DestructibleObjectParametersInfo>
{
    /// <summary>The picture of a new piece. Those of cracked and fallen ones have the same name with an ending.</summary>
    public PictureId viewResource;
    public SoundId hitSFX;
    public SoundId fallSFX;
}
