using KX;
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

public partial struct PointsHeader
{
    public PointHeader[]? list;
}
