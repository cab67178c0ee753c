using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>The map as one computer player sees it: the units available in each building, and the units about to arrive there.</summary>
public sealed class AI6MapState
{
    /// <summary>Groups count as soon as they are this close to their target or have covered half of their route.</summary>
    private const float UNITS_ON_THE_WAY_MIN_DISTANCE = 200;

    private readonly Player player;
    private readonly PointState[] pointStates;

    /// <summary>Units reserved for later orders, by building index. The code that reserves units must also release them.</summary>
    private readonly int[] reservedUnits;

    public AI6MapState(Player player)
    {
        this.player = player;
        pointStates = [.. battle.gameplay.points.Select(point => new PointState(point))];
        reservedUnits = new int[pointStates.Length];
        Update();
    }

    private Battle battle => player.battle;

    public int count => pointStates.Length;

    /// <summary>The state of a building, by its index.</summary>
    public PointState this[int index] => pointStates[index];

    public PointState GetPointState(PointInfo point) => pointStates[point.index];

    public int GetOwnPointsCount() => player.buildings.GetPointsCount();

    public void AdjustReservedUnits(PointInfo point, int delta) => reservedUnits[point.index] += delta;

    public void Update()
    {
        foreach (var state in pointStates) state.Reset(GetAvailableUnitsInPoint(state.point));
        foreach (var group in battle.units.groups)
            if (group.toPoint.index < count && !Ignores(group) && IsOnTheWay(group)) GetPointState(group.toPoint).Add(group, player);
    }

    /// <summary>The units in a building that are neither leaving nor reserved.</summary>
    public float GetAvailableUnitsInPoint(PointInfo point)
    {
        if (!battle.multiscreen.IsPointInsideScreen(player, point)) return 0;
        var available = point.garrison.value;
        foreach (var group in battle.units.groups)
            if (!group.closed && group.fromPoint == point && !Ignores(group)) available -= float.Min(available, CountLeaving(group));
        return float.Max(0, available - reservedUnits[point.index]);
    }

    /// <summary>The number of units in the player's enemies' buildings within the radius.</summary>
    /// <param name="onlyPeople">Ignores the units of computer players.</param>
    public float SumEnemies(Player player, PointInfo point, float radius, bool onlyPeople = false)
    {
        var sum = 0f;
        foreach (var state in pointStates)
        {
            if (!Distances.IsEnemy(player, state.point) || (onlyPeople && state.point.owner.isBot)) continue;
            var distance = Distances.GetDistanceBetweenPoints(point, state.point);
            if (distance >= 0 && distance <= radius) sum += state.availableUnits;
        }
        return sum;
    }

    /// <summary>Whether the player ignores a group: an illusion of its own team, or a hidden army.</summary>
    private bool Ignores(UnitGroup group) => group.isFake ? battle.players.InAlliance(group.owner, player) : !group.IsSeenBy(player);

    private static bool IsOnTheWay(UnitGroup group)
        => group.progress.minDistanceToTarget <= float.Max(UNITS_ON_THE_WAY_MIN_DISTANCE, group.route.spline.length / 2);

    /// <summary>
    /// How many units of a group have yet to leave their building. In groups of other players, only those units count that leave before the computer
    /// player's units could reach an enemy building.
    /// </summary>
    private float CountLeaving(UnitGroup group)
    {
        var leaving = group.values.needCount - group.values.spawnedCount;
        if (group.owner == player) return leaving;
        var time = Distances.GetMinDistanceToEnemyPointsFromOwnPoints(player) / player.strength.GetUnitsSpeed();
        var rows = (int)(time / AI6Shared.GetUnitsRowSpawnTime(group.owner));
        return int.Min(leaving, rows * AI6Shared.maxUnitsInOneRow);
    }

    /// <summary>The state of a building, with the groups that will soon arrive.</summary>
    public sealed class PointState(PointInfo point)
    {
        private Arrivals attackers;
        private Arrivals defenders;
        private float defense;

        public readonly PointInfo point = point;

        /// <summary>The number of units on their way, by player index.</summary>
        public readonly int[] playerUnitsOnTheWay = new int[point.battle.players.allPlayers.Length];

        /// <summary>The number of units on their way, by team number.</summary>
        public readonly int[] teamUnitsOnTheWay = new int[point.battle.players.teams.Length + 1];

        /// <summary>The number of units in the building that are neither leaving nor reserved.</summary>
        public float availableUnits { get; private set; }

        /// <summary>An enemy of the computer player with units on their way to attack the building; null if there is none.</summary>
        public Player? firstEnemyAttacker { get; private set; }

        public int totalUnitsOnTheWay => attackers.units + defenders.units;
        public int attackerUnitsOnTheWay => attackers.units;
        public int defenderUnitsOnTheWay => defenders.units;
        public float attackValueOnTheWay => attackers.value;
        public float defenseValueOnTheWay => defenders.value;

        // Seconds until the first or the last group arrives.
        public float minTimeToIncomeAttack => attackers.minTime;
        public float minTimeToIncomeDefense => defenders.minTime;
        public float lastTimeToIncomeAttack => attackers.lastTime;

        public float attackValue => availableUnits * point.owner.strength.wholeAttack;

        public float defenseValue => availableUnits * defense;

        public float protectionValue => defenseValue + defenseValueOnTheWay;

        public float fullDefense => protectionValue - attackValueOnTheWay;

        /// <summary>Removes all groups, and sets the number of available units.</summary>
        internal void Reset(float availableUnits)
        {
            this.availableUnits = availableUnits;
            attackers = defenders = new() { minTime = float.PositiveInfinity };
            defense = point.defence.GetFullDefenseCoefficient();
            firstEnemyAttacker = null;
            Array.Clear(playerUnitsOnTheWay);
            Array.Clear(teamUnitsOnTheWay);
        }

        internal void Add(UnitGroup group, Player observer)
        {
            var players = point.battle.players;
            var units = group.closed ? group.countWithoutDead : group.values.needCount;
            playerUnitsOnTheWay[group.owner.index] += units;
            teamUnitsOnTheWay[(int)group.owner.team] += units;
            if (players.InAlliance(group.owner, point.owner)) defenders.Add(group, units, defense);
            else
            {
                attackers.Add(group, units, group.owner.strength.GetAttackOn(point));
                if (!players.InAlliance(group.owner, observer)) firstEnemyAttacker ??= group.owner;
            }
        }

        private struct Arrivals
        {
            public int units;
            public float value;
            public float minTime;
            public float lastTime;

            public void Add(UnitGroup group, int count, float strength)
            {
                units += count;
                value += count * strength;
                minTime = float.Min(minTime, group.progress.minTimeToTarget);
                lastTime = float.Max(lastTime, group.progress.maxTimeToTarget);
            }
        }
    }
}
