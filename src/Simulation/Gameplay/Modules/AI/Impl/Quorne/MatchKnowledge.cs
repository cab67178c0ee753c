using static VL2.Gameplay.Modules.AI.Impl.AIQuorne;

namespace VL2.Gameplay.Modules.AI.Impl.Quorne;

/// <summary>What a computer player knows about the match. Each scan updates it.</summary>
internal sealed class MatchKnowledge(Player player)
{
    public readonly Player player = player;

    /// <summary>All buildings, by their indexes.</summary>
    public readonly PointData[] allPointsData = [.. player.battle.gameplay.points.Select(point => new PointData(point))];

    /// <summary>All buildings except those that the map's script tells the player to ignore.</summary>
    public readonly List<PointData> pointsData = [];
    public readonly List<PointData> myPoints = [];

    /// <summary>Groups of own buildings that act together.</summary>
    public readonly List<List<PointData>> clusters = [];
    public int myAttacksCount;

    /// <summary>The length of the longest route found so far.</summary>
    public float maxRouteLenght;

    /// <summary>The orders that the map's script gives to this player.</summary>
    public ref readonly ScriptedBotOrders orders => ref player.values.orders;

    public bool Owns(PointData data) => data.point.owner == player;

    public bool IsFriendly(PointData data) => player.battle.players.InAlliance(data.point.owner, player);
}
