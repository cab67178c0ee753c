using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

/// <summary>Notices when the player loses a village because they have sent everybody away.</summary>
internal sealed class EmptyVillages(Player player)
{
    /// <summary>So long after its army has arrived a village counts as left alone, in seconds.</summary>
    private const float Memory = 5;

    private readonly bool[] isOwn = new bool[player.battle.map.points.list.Count];
    private readonly float[] aloneUntil = new float[player.battle.map.points.list.Count];

    /// <returns>Whether one was lost since the last look.</returns>
    public bool LookForLost()
    {
        var (time, isLost) = (player.battle.time.GetBattleTime(), false);
        foreach (var group in player.battle.units.groups)
            if (group.owner == player) aloneUntil[group.fromPoint.index] = time + Memory;
        foreach (var point in player.battle.gameplay.points)
        {
            isLost |= isOwn[point.index] && IsTaken(point) && time < aloneUntil[point.index];
            isOwn[point.index] = point.owner == player;
        }
        return isLost;
    }

    private bool IsTaken(PointInfo point) => !point.owner.info.isNeutral && !player.battle.players.InAlliance(point.owner, player);
}
