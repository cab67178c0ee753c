using KX;

namespace VL2.Database.Map;

/// <summary>Walls and the like that close routes until they are destroyed.</summary>
public sealed class MapDestructibleObjectsModule : MapModuleBase
{
    public List<DestructibleObjectInfo> list = [];
}

public sealed class DestructibleObjectInfo
{
    public Vector2 position;
    public int hp;
    public float radius;
    public bool ignoreTowersDamage;
    public float destroyDuration;
    public Gameplay.Modules.DestructibleObjects.DestructibleObjectInfo.Type objectType;

    /// <summary>The routes that the object closes.</summary>
    public WayPair[]? closedRoutes;

    /// <summary>The object falls as soon as one of these groups of points is captured.</summary>
    public PointsGroup[]? destructIfCatched;

    public struct WayPair
    {
        public int fromId;
        public int toId;
    }

    public struct PointsGroup
    {
        public int[]? indices;
    }
}
