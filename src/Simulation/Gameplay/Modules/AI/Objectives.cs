using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Mods;

namespace VL2.Gameplay.Modules.AI;

/// <summary>What a match is about, and who is ahead in that.</summary>
public static class Objectives
{
    /// <summary>Whether the match is about this building.</summary>
    public static bool IsObjectivePoint(PointInfo point, ModType modes)
        => ((modes & ModType.Domination) != 0 && point.isDominationPoint) || ((modes & ModType.KingOfTheHill) != 0 && point.isKingOfTheHillPoint);

    /// <param name="player">None: everybody's.</param>
    public static int GetObjectivePointsCount(Battle battle, ModType modes, Player? player)
    {
        var count = 0;
        foreach (var point in battle.gameplay.points)
            if (IsObjectivePoint(point, modes) && (player == null || point.owner == player)) count++;
        return count;
    }

    /// <summary>Who holds the buildings that a match of domination is about. The others belong to nobody.</summary>
    public static (int total, int own, int enemy) CountDominationPoints(Player player)
    {
        var total = GetObjectivePointsCount(player.battle, ModType.Domination, null);
        var own = GetObjectivePointsCount(player.battle, ModType.Domination, player);
        return (total, own, total - own - GetObjectivePointsCount(player.battle, ModType.Domination, player.battle.players.neutral));
    }

    /// <summary>What all together still have to hold the hill, and the one who is nearest to victory.</summary>
    public static void GetKingOfTheHillPointStats(Player player, out float sumScore, out float minEnemyScore)
    {
        (sumScore, minEnemyScore) = (0, player.battle.mapHeader.kingOfTheHillFFAScore);
        foreach (var other in player.battle.players.players)
        {
            sumScore += other.kingOfTheHillScore;
            if (other != player) minEnemyScore = float.Min(minEnemyScore, other.kingOfTheHillScore);
        }
    }
}
