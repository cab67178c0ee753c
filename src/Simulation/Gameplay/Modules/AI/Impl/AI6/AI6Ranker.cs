using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>Looks at every building and says how good it would be to attack, defend or rebuild it, and what that would take.</summary>
public partial class AI6Ranker(AI6ComplexityInfo difficulty, AI6MapState mapState)
{
    /// <summary>In the first seconds of a match the buildings of others are worth less than those that nobody has.</summary>
    private const float aggressionTime = 5;

    protected readonly AI6ComplexityInfo difficulty = difficulty;
    protected readonly AI6MapState mapState = mapState;

    /// <summary>What can be done, the best first.</summary>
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
            && !(difficulty.shared.limitOneUpgrade && AI6Shared.IsAnyUpgradeInProgress(player));
        foreach (var point in player.battle.gameplay.points)
        {
            if (!difficulty.shared.Keeps(player, point) || player.values.orders.ignored.Contains(point.index)) continue;
            if (!player.battle.players.InAlliance(point.owner, player)) AddAttack(player, point);
            else if (point.owner == player || difficulty.helpsFriends) AddOwn(player, point, upgradesAllowed && point.owner == player);
        }
    }

    private void AddOwn(Player player, PointInfo point, bool canBuild)
    {
        ref readonly var orders = ref player.values.orders;
        if (orders.enableDefense) AddAction(GetDefenseRank(player, point));
        if (orders.enableRelocation && GetRelocationRank(player, point) is { } relocation) AI6Shared.AddInOrder(defenseRanks, relocation, (x, y) => x.rank < y.rank);
        if (!canBuild || !orders.enableUpgrade) return;
        AddAction(GetUpgradeRank(player, point));
        AddAction(GetConvertRank(player, point));
    }

    private void AddAttack(Player player, PointInfo point)
    {
        ref readonly var orders = ref player.values.orders;
        if (!CanAttackPoint(point) || !orders.AllowsAttackOn(point, player) || GetAttackRank(player, point) is not { } attack) return;
        AddAction(point.owner.info.isNeutral ? attack : attack with { rank = FixRankByAggression(attack.rank) });
    }

    private void AddAction(Rank? rank)
    {
        if (rank != null) AI6Shared.AddInOrder(attackRanks, rank.Value, (x, y) => x.rank > y.rank);
    }

    /// <summary>Some buildings are spared until people have had time to look after them.</summary>
    public bool CanAttackPoint(PointInfo point) => difficulty.GetAttackTimeout(point.index) <= point.values.inScreenBattleTime;

    public float FixRankByAggression(float rank)
    {
        var aggression = float.Min(battleTime, aggressionTime) / aggressionTime;
        return rank >= 0 ? rank * aggression : rank / aggression;
    }
}
