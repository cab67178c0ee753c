using static VL2.Gameplay.Modules.AI.Impl.AIQuorne;

namespace VL2.Gameplay.Modules.AI.Impl.Quorne;

/// <summary>What a computer player knows of the match. That is as old as its last scan, and overwritten by the next.</summary>
internal sealed class Board(Player player)
{
    public readonly Player player = player;

    /// <summary>All buildings, by their indexes.</summary>
    public readonly PointData[] allPointsData = [.. player.battle.gameplay.points.Select(point => new PointData(point))];

    /// <summary>The buildings that the player doesn't have to leave alone.</summary>
    public readonly List<PointData> pointsData = [];
    public readonly List<PointData> myPoints = [];

    /// <summary>Groups of own buildings that act together.</summary>
    public readonly List<List<PointData>> clusters = [];
    public int myAttacksCount;

    /// <summary>The longest way between any two buildings. 0 until there is one.</summary>
    public float maxRouteLenght;

    /// <summary>What the script of the map tells the player.</summary>
    public ref readonly BotOrders orders => ref player.values.orders;

    public bool Owns(PointData data) => data.point.owner == player;

    public bool IsFriendly(PointData data) => player.battle.players.InAlliance(data.point.owner, player);
}
