using VL2.Gameplay.Modules.Gameplay;
using static VL2.Gameplay.Modules.AI.Impl.AI6.AI6Ranker;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>Gathers the units for an attack, or for help, from several buildings.</summary>
public partial class AI6Worker
{
    /// <summary>A building is defended even if so many are lacking.</summary>
    private const int MostLackingDefenders = 4;

    private readonly List<AttackDefendRank> attackDefendRanks = new(mapState.count);
    private readonly List<AttackDefendSendInfo> sendInfos = new(mapState.count);

    public bool TryAttackOrDefend(in Rank rank)
    {
        RankSources(rank);
        var unitsDeficit = PlanSends(rank);
        if (sendInfos.Count == 0 || !(IsOrdered(rank) || ShouldAttackOrDefend(rank, unitsDeficit))) return false;
        if (rank.type == RankType.Attack && shared.structuredAttacks) Defer(rank.point);
        else Send(rank);
        return true;
    }

    /// <summary>Whether it is a good moment for these to set out.</summary>
    protected virtual bool CanSend(RankType type, PointInfo target, PointInfo source, int units) => true;

    private bool IsOrdered(in Rank rank) => rank.type == RankType.Attack && orders.insistsOnAttacks;

    /// <summary>An attack goes out only when there are enough for it.</summary>
    protected virtual bool ShouldAttackOrDefend(in Rank rank, int unitsDeficit)
        => unitsDeficit < 1 || (rank.type == RankType.Defense && unitsDeficit <= MostLackingDefenders);

    /// <summary>Help comes from far behind the front, attacks from where the most units are; near buildings come first for both.</summary>
    private void RankSources(in Rank rank)
    {
        attackDefendRanks.Clear();
        foreach (var source in points)
        {
            if (freeUnits[source.index] <= 0 || source == rank.point || !source.garrison.HasWayTo(rank.point)) continue;
            if (rank.type == RankType.Attack && !orders.AllowsAttackFrom(source)) continue;
            var value = rank.type == RankType.Defense
                ? AI6Shared.GetAvgDistanceToEnemyPoints(source, player)
                : mapState.GetPointState(source).availableUnits;
            var distance = AI6Shared.GetDistanceBetweenPoints(source, rank.point);
            AI6Shared.AddInOrder(attackDefendRanks, new(source, value / distance), (x, y) => x.r > y.r);
        }
    }

    /// <returns>How many are still lacking when all who can have sent theirs.</returns>
    private int PlanSends(in Rank rank)
    {
        sendInfos.Clear();
        var unitsDeficit = IsOrdered(rank) && orders.useAllUnitsForAttack ? int.Max(rank.need, freeUnits.Sum()) : rank.need;
        foreach (var (source, _) in attackDefendRanks)
        {
            if (unitsDeficit < 1) break;
            var units = CountToSend(rank.point, source, unitsDeficit, out var losses);
            if (losses > units || !CanSend(rank.type, rank.point, source, units)) continue;
            sendInfos.Add(new(source, units, AI6Shared.GetDistanceBetweenPoints(source, rank.point)));
            unitsDeficit += losses - units;
        }
        return unitsDeficit;
    }

    /// <summary>As many as are needed, and more for those who will fall to towers on the way, if there are so many.</summary>
    private int CountToSend(PointInfo target, PointInfo source, int unitsDeficit, out int losses)
    {
        var free = freeUnits[source.index];
        var strength = GetDefenseToExpect(target) / player.strength.GetAttackOn(target);
        var units = int.Min(unitsDeficit, free);
        while (true)
        {
            losses = AIBase.GetTowersDamageOnRoute(source, target, units, player);
            if (units == free || units - strength * losses >= unitsDeficit) return units;
            units++;
        }
    }

    private void Send(in Rank rank)
    {
        var limit = rank.type == RankType.Attack ? shared.attackLimitPerUpdate : shared.defenseLimitPerUpdate;
        var count = 0;
        foreach (var (source, units, _) in sendInfos)
        {
            AI6Shared.InvokeSend(source, rank.point, units, ai);
            if (++count == limit) return;
        }
    }

    private readonly record struct AttackDefendRank(PointInfo sourcePoint, float r);

    private readonly record struct AttackDefendSendInfo(PointInfo sourcePoint, int units, float distance);
}
