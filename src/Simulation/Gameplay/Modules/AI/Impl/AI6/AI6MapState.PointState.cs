using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

public sealed partial class AI6MapState
{
    /// <summary>One building, and the groups that will soon be there.</summary>
    /// <param name="availableUnits">Those inside on whom one can count.</param>
    public sealed class PointState(PointInfo point, float availableUnits)
    {
        private readonly float defense = point.baseModule.GetFullDefenseCoefficient();

        public readonly PointInfo point = point;
        public readonly float availableUnits = availableUnits;

        /// <summary>By the index of the player.</summary>
        public readonly int[] playerUnitsOnTheWay = new int[point.battle.players.allPlayers.Length];

        /// <summary>By the number of the team.</summary>
        public readonly int[] teamUnitsOnTheWay = new int[point.battle.players.teams.Length + 1];

        public int totalUnitsOnTheWay { get; private set; }
        public int attackerUnitsOnTheWay { get; private set; }
        public int defenderUnitsOnTheWay { get; private set; }

        /// <summary>None while only the computer player itself and its allies attack.</summary>
        public Player? firstEnemyAttacker { get; private set; }

        public float attackValueOnTheWay { get; private set; }
        public float defenseValueOnTheWay { get; private set; }

        // Seconds until the first and the last of them arrive.
        public float minTimeToIncomeAttack { get; private set; } = float.PositiveInfinity;
        public float minTimeToIncomeDefense { get; private set; } = float.PositiveInfinity;
        public float lastTimeToIncomeAttack { get; private set; }
        public float lastTimeToIncomeDefense { get; private set; }

        public float attackValue => availableUnits * point.owner.GetDamageCoefficient();

        public float defenseValue => availableUnits * defense;

        public float protectionValue => defenseValue + defenseValueOnTheWay;

        public float fullDefense => protectionValue - attackValueOnTheWay;

        internal void Add(UnitGroup group, Player observer)
        {
            var players = point.battle.players;
            var units = group.closed ? group.countWithoutDead : group.values.needCount;
            totalUnitsOnTheWay += units;
            playerUnitsOnTheWay[group.owner.index] += units;
            teamUnitsOnTheWay[(int)group.owner.team] += units;
            if (players.InAlliance(group.owner, point.owner)) AddDefenders(group, units);
            else AddAttackers(group, units, isEnemy: !players.InAlliance(group.owner, observer));
        }

        private void AddDefenders(UnitGroup group, int units)
        {
            defenderUnitsOnTheWay += units;
            defenseValueOnTheWay += units * defense;
            minTimeToIncomeDefense = float.Min(minTimeToIncomeDefense, group.minTimeToTarget);
            lastTimeToIncomeDefense = float.Max(lastTimeToIncomeDefense, group.maxTimeToTarget);
        }

        private void AddAttackers(UnitGroup group, int units, bool isEnemy)
        {
            attackerUnitsOnTheWay += units;
            attackValueOnTheWay += units * group.owner.GetDamageCoefficient();
            minTimeToIncomeAttack = float.Min(minTimeToIncomeAttack, group.minTimeToTarget);
            lastTimeToIncomeAttack = float.Max(lastTimeToIncomeAttack, group.maxTimeToTarget);
            if (isEnemy) firstEnemyAttacker ??= group.owner;
        }
    }
}
