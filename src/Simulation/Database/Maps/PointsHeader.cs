using KX;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database;

/// <summary>What a preview shows of one building of a map.</summary>
public struct PointHeader
{
    public PointInfo.Type startType;
    public int startLevel;
    public Vector2 position;
    public bool isDominationPoint;
    public bool isKingOfTheHillPoint;
    public PlayerInfo? startOwner;
}

/// <summary>What a preview shows of the buildings of a map.</summary>
public struct PointsHeader
{
    public PointHeader[]? list;

    public PointsHeader(MapPointsModule points)
        => list = [.. points.list.Select(point => new PointHeader
        {
            startType = point.startType,
            startLevel = point.startLevel,
            position = point.position,
            isDominationPoint = point.isDominationPoint,
            isKingOfTheHillPoint = point.isKingOfTheHillPoint,
            startOwner = point.startOwner,
        })];
}
