using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>Ranks the possible actions of a computer player, and estimates how many units each of them needs.</summary>
public class AI6Ranker(AI6ComplexityInfo difficulty, AI6MapState mapState)
{
    /// <summary>For this many seconds at the start of a match, attacks on enemies rank lower than usual.</summary>
    private const float aggressionTime = 5;

    /// <summary>The average distance from own buildings at which the distance doesn't change the rank of an attack.</summary>
    private const float maxDistance = 2400;

    /// <summary>The rank of an attack on a building that decides the match. It is far above any usual rank.</summary>
    private const float victoryRank = 100_000;
    private const int extraUnitsToDefend = 5;

    private readonly AI6PointWorth worth = new(difficulty);
    private readonly AI6UpgradeRanker buildings = new(difficulty);
    private readonly AI6AttackNeed attackNeed = new(difficulty, mapState);
    private readonly AI6NearbyUnits nearbyUnits = new(difficulty, mapState);

    /// <summary>The possible actions, best first.</summary>
    public List<Rank> attackRanks { get; } = new(4 * mapState.count);

    /// <summary>Where own units could gather, the nearest to the enemy first.</summary>
    public List<Rank> defenseRanks { get; } = new(mapState.count);

    protected float battleTime { get; private set; }

    public virtual void Update(Player player)
    {
        battleTime = player.battle.time.GetBattleTime();
        attackRanks.Clear();
        defenseRanks.Clear();
        var upgradesAllowed = battleTime >= difficulty.upgradeTimeout
            && !(difficulty.shared.limitOneUpgrade && BuildingValues.IsAnyUpgradeInProgress(player));
        foreach (var point in player.battle.gameplay.points)
        {
            if (!player.battle.multiscreen.Keeps(player, point, difficulty.shared.foresight) || player.values.orders.ignored.Contains(point.index))
                continue;
            if (!player.battle.players.InAlliance(point.owner, player)) AddAttack(player, point);
            else if (point.owner == player || difficulty.helpsFriends) AddOwn(player, point, upgradesAllowed && point.owner == player);
        }
    }

    private void AddOwn(Player player, PointInfo point, bool canBuild)
    {
        ref readonly var orders = ref player.values.orders;
        if (orders.enableDefense) AddAction(GetDefenseRank(player, point));
        if (orders.enableRelocation && GetRelocationRank(player, point) is { } relocation)
            defenseRanks.AddInOrder(relocation, (x, y) => x.rank < y.rank);
        if (!canBuild || !orders.enableUpgrade) return;
        AddAction(GetUpgradeRank(player, point));
        AddAction(buildings.GetConvertRank(player, point));
    }

    private void AddAttack(Player player, PointInfo point)
    {
        if (!CanAttackPoint(point) || !player.values.orders.AllowsAttackOn(point, player) || GetAttackRank(player, point) is not { } attack) return;
        AddAction(point.owner.info.isNeutral ? attack : attack with { rank = FixRankByAggression(attack.rank) });
    }

    private void AddAction(Rank? rank)
    {
        if (rank != null) attackRanks.AddInOrder(rank.Value, (x, y) => x.rank > y.rank);
    }

    /// <summary>Whether the building has been in the playable area for long enough to be attacked.</summary>
    private bool CanAttackPoint(PointInfo point) => difficulty.GetAttackTimeout(point.index) <= point.values.inScreenBattleTime;

    public float FixRankByAggression(float rank)
    {
        var aggression = float.Min(battleTime, aggressionTime) / aggressionTime;
        return rank >= 0 ? rank * aggression : rank / aggression;
    }

    /// <summary>Ranks an attack of a player on a building. The player can also be an enemy of the computer player.</summary>
    public virtual Rank? GetAttackRank(Player player, PointInfo point)
    {
        var distance = attackNeed.GetAttackDistance(player, point);
        if (distance == 0) return null;
        var counterAttack = point.owner.info.isNeutral ? GetCounterAttackToAwait(player, point) : 0;
        var need = attackNeed.GetAttackNeed(player, point, distance, counterAttack);
        var value = worth.GetPointRank(player, point, point.level) + worth.GetPointRank(player, point, point.level - 1);
        var rank = (value - need) / (Distances.GetAvgDistanceToOwnPoints(point, player) / maxDistance);
        return new(RankType.Attack, point, point.endsMatchOnCapture ? victoryRank : rank, need);
    }

    /// <summary>
    /// The number of nearby enemy units that an attack on a neutral building must also be able to beat. It is 0 for important buildings, since
    /// otherwise all players might wait for each other.
    /// </summary>
    protected virtual float GetCounterAttackToAwait(Player player, PointInfo point)
        => point.endsMatchOnCapture || point.botPriority > 0 ? 0 : nearbyUnits.GetPossibleCounterAttack(player, point);

    /// <summary>Ranks a defence like the enemy's attack on the same building.</summary>
    private Rank? GetDefenseRank(Player player, PointInfo point)
    {
        var state = mapState.GetPointState(point);
        if (state.firstEnemyAttacker is not { } enemy || !nearbyUnits.CanDefendPoint(player, point, enemy)) return null;
        if (GetAttackRank(enemy, point) is not { } attack) return null;
        var attackers = enemy.strength.GetAttackOn(point) * state.playerUnitsOnTheWay[enemy.index];
        var defenders = point.defence.GetFullDefenseCoefficient() * (state.availableUnits + state.defenderUnitsOnTheWay);
        return new(RankType.Defense, point, attack.rank, (int)MathF.Ceiling(attackers - defenders + extraUnitsToDefend));
    }

    public virtual Rank? GetUpgradeRank(Player player, PointInfo point) => buildings.GetUpgradeRank(player, point);

    public virtual Rank? GetRelocationRank(Player player, PointInfo point)
    {
        var nearest = Distances.GetMinDistanceToEnemyPoints(point, player);
        var average = Distances.GetAvgDistanceToEnemyPoints(point, player);
        return CreateRelocationRank(player, point, (nearest + average) / 2, (nearest + average) / 2);
    }

    /// <summary>
    /// Creates the rank of a building as a gathering place for units. The building should hold as many units as all enemy buildings within the radius
    /// together.
    /// </summary>
    protected Rank? CreateRelocationRank(Player player, PointInfo point, float rank, float radius)
    {
        if (rank == 0 || radius == 0) return null;
        var state = mapState.GetPointState(point);
        var need = (int)mapState.SumEnemies(player, point, radius) - state.defenderUnitsOnTheWay - (int)state.availableUnits;
        return new(RankType.Relocation, point, rank, need);
    }

    /// <summary>A possible action at a building.</summary>
    /// <param name="rank">The higher the better. For relocations, the lower the better.</param>
    /// <param name="need">The number of units needed.</param>
    /// <param name="spare">How many of these units may be missing.</param>
    public readonly record struct Rank(RankType type, PointInfo point, float rank, int need, int spare = 0);

    public enum RankType
    {
        Defense,
        Upgrade,
        Relocation,
        Attack,
        ConvertToHouse,
        ConvertToSmithy,
        ConvertToTower,
    }
}
