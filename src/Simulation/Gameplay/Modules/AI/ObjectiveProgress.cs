namespace VL2.Gameplay.Modules.AI;

/// <summary>Measures who is ahead in domination and king of the hill matches.</summary>
public static class ObjectiveProgress
{
    /// <summary>Counts the domination points, and how many of them the player's team and its enemies hold. The others are neutral.</summary>
    public static (int total, int own, int enemy) CountDominationPoints(Player player)
    {
        var (total, own, enemy) = (0, 0, 0);
        foreach (var point in player.battle.gameplay.points)
        {
            if (!point.isDominationPoint) continue;
            total++;
            if (player.battle.players.InAlliance(point.owner, player)) own++;
            else if (!point.owner.info.isNeutral) enemy++;
        }
        return (total, own, enemy);
    }

    /// <summary>
    /// The players' average progress towards victory, from 0 to 1, and the score of the enemy closest to victory. Scores count down.
    /// </summary>
    public static void GetKingOfTheHillPointStats(Player player, out float progress, out float minEnemyScore)
    {
        var (battle, sum) = (player.battle, 0f);
        var start = battle.mapHeader.GetKingOfTheHillScore(battle.parameters.common.mode);
        minEnemyScore = start;
        foreach (var other in battle.players.players)
        {
            sum += other.kingOfTheHillScore;
            if (!battle.players.InAlliance(other, player)) minEnemyScore = float.Min(minEnemyScore, other.kingOfTheHillScore);
        }
        progress = 1 - sum / (start * battle.players.players.Length);
    }
}
