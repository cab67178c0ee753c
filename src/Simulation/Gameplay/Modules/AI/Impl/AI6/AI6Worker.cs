using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using static VL2.Gameplay.Modules.AI.Impl.AI6.AI6Ranker;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>Carries out the best of the ranked actions. Every other time, it moves units to the front instead.</summary>
public class AI6Worker
{
    /// <summary>How many units may be missing for a defence.</summary>
    private const int MaxLackingDefenders = 4;

    protected readonly Player player;
    protected readonly AI6MapState mapState;
    protected readonly AI6FreeUnits freeUnits;

    private readonly AI6 ai;
    private readonly AI6SharedComplexityInfo shared;
    private readonly AI6SendingBuildings sendingBuildings;
    private readonly AI6DeferredSends deferredSends;
    private readonly AI6Relocation relocation;
    private readonly AIEvacuation evacuation;
    private readonly AI6Upgrader upgrader;

    /// <summary>The groups planned for the attack or defence that is being considered.</summary>
    private readonly List<AttackDefendSendInfo> sendInfos;
    private bool attackStrategy;

    public AI6Worker(AI6 ai, AI6ComplexityInfo difficulty, Player player, AI6MapState mapState)
    {
        this.ai = ai;
        this.player = player;
        this.mapState = mapState;
        shared = difficulty.shared;
        freeUnits = new(difficulty, player, mapState);
        sendingBuildings = new(player, mapState, freeUnits);
        deferredSends = new(ai);
        relocation = new(ai, difficulty, freeUnits);
        evacuation = new(ai, shared.foresight);
        upgrader = new(difficulty, player, freeUnits);
        sendInfos = new(mapState.count);
    }

    private ref readonly ScriptedBotOrders orders => ref player.values.orders;

    /// <summary>Sends the groups of planned attacks that are due.</summary>
    public void Update(float elapsed) => deferredSends.Update(elapsed);

    /// <returns>Whether the player has tried to do anything.</returns>
    public bool Action(AI6Ranker ranker)
    {
        if (evacuation.TryEvacuate()) return true;
        var totalFreeUnits = CalculateFreeUnits(ranker);
        attackStrategy = !attackStrategy;
        if (!attackStrategy) return relocation.TryRelocation(ranker.defenseRanks, totalFreeUnits);
        foreach (var rank in ranker.attackRanks)
            if (rank.need >= 1 && TryAction(rank)) return true;
        return false;
    }

    /// <returns>An estimate of how many units the player's buildings can spare in total.</returns>
    protected virtual int CalculateFreeUnits(AI6Ranker ranker)
    {
        freeUnits.Count(ranker.attackRanks);
        return freeUnits.total;
    }

    private bool TryAction(in Rank rank) => rank.type switch
    {
        RankType.Defense or RankType.Attack => TryAttackOrDefend(rank),
        RankType.Upgrade => upgrader.TryUpgrade(rank),
        _ => upgrader.TryConvert(rank),
    };

    private bool TryAttackOrDefend(in Rank rank)
    {
        var unitsDeficit = PlanSends(rank);
        if (sendInfos.Count == 0 || !(IsOrdered(rank) || ShouldAttackOrDefend(rank, unitsDeficit))) return false;
        if (rank.type == RankType.Attack && shared.structuredAttacks) deferredSends.Add(rank.point, sendInfos);
        else Send(rank);
        return true;
    }

    /// <summary>Whether it is a good moment to send these units.</summary>
    protected virtual bool CanSendUnitsForAttackOrDefense(in Rank rank, PointInfo sourcePoint, int units) => true;

    private bool IsOrdered(in Rank rank) => rank.type == RankType.Attack && orders.insistsOnAttacks;

    /// <summary>Whether few enough units are missing for the attack or defence to begin.</summary>
    protected virtual bool ShouldAttackOrDefend(in Rank rank, int unitsDeficit)
        => unitsDeficit <= rank.spare || (rank.type == RankType.Defense && unitsDeficit <= MaxLackingDefenders);

    /// <returns>How many units the planned groups lack; 0 or less if they are enough.</returns>
    private int PlanSends(in Rank rank)
    {
        sendInfos.Clear();
        var unitsDeficit = IsOrdered(rank) && orders.useAllUnitsForAttack ? int.Max(rank.need, freeUnits.total) : rank.need;
        foreach (var (source, _) in sendingBuildings.Find(rank))
        {
            if (unitsDeficit < 1) break;
            var units = sendingBuildings.CountToSend(source, rank.point, unitsDeficit, out var losses);
            if (losses > units || !CanSendUnitsForAttackOrDefense(rank, source, units)) continue;
            sendInfos.Add(new(source, units, Distances.GetDistanceBetweenPoints(source, rank.point)));
            unitsDeficit += losses - units;
        }
        return unitsDeficit;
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

    internal readonly record struct AttackDefendSendInfo(PointInfo sourcePoint, int units, float distance);
}

/// <summary>Chooses the buildings that send units to a target, and how many they send.</summary>
internal sealed class AI6SendingBuildings(Player player, AI6MapState mapState, AI6FreeUnits freeUnits)
{
    private readonly List<AttackDefendRank> attackDefendRanks = new(mapState.count);

    /// <summary>
    /// Defenders preferably come from far behind the front, attackers from large garrisons, and both from buildings near the target.
    /// </summary>
    /// <returns>The best buildings first. The list is reused by the next call.</returns>
    public List<AttackDefendRank> Find(in Rank rank)
    {
        attackDefendRanks.Clear();
        foreach (var source in player.battle.gameplay.points)
        {
            if (freeUnits[source] <= 0 || source == rank.point || !source.garrison.HasWayTo(rank.point)) continue;
            if (rank.type == RankType.Attack && !player.values.orders.AllowsAttackFrom(source)) continue;
            var value = rank.type == RankType.Defense
                ? Distances.GetAvgDistanceToEnemyPoints(source, player)
                : mapState.GetPointState(source).availableUnits;
            var distance = Distances.GetDistanceBetweenPoints(source, rank.point);
            attackDefendRanks.AddInOrder(new(source, value / distance), (x, y) => x.r > y.r);
        }
        return attackDefendRanks;
    }

    /// <summary>
    /// How many units a building sends. It adds some for the losses expected on the way, but never sends more units than it can spare.
    /// </summary>
    public int CountToSend(PointInfo source, PointInfo target, int unitsDeficit, out int losses)
    {
        var free = freeUnits[source];
        var strength = AI6AttackNeed.GetDefenseToExpect(target) / player.strength.GetAttackOn(target);
        var units = int.Min(unitsDeficit, free);
        while (true)
        {
            losses = AIBase.GetTowersDamageOnRoute(source, target, units, player);
            if (units == free || units - strength * losses >= unitsDeficit) return units;
            units++;
        }
    }

    /// <param name="r">The higher the better.</param>
    public readonly record struct AttackDefendRank(PointInfo sourcePoint, float r);
}

/// <summary>Upgrades and converts buildings that have enough free units.</summary>
internal sealed class AI6Upgrader(AI6ComplexityInfo difficulty, Player player, AI6FreeUnits freeUnits)
{
    public bool TryUpgrade(in Rank rank) => TryBuild(rank, InputAction.UpgradeToNextLevel);

    public bool TryConvert(in Rank rank) => difficulty.allowConvert && TryBuild(rank, rank.type switch
    {
        RankType.ConvertToHouse => InputAction.ConvertToHouse,
        RankType.ConvertToSmithy => InputAction.ConvertToSmithy,
        _ => InputAction.ConvertToTower,
    });

    private bool TryBuild(in Rank rank, InputAction order)
    {
        if (freeUnits[rank.point] < rank.need
            || !rank.point.upgradeRules.CanUpgradeTo(player.buildings.FindUpgrade(rank.point, order))) return false;
        AI6Shared.InvokeConvert(rank.point, order);
        return true;
    }
}
