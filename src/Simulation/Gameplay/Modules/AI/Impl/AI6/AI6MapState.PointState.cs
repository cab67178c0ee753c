using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

public sealed partial class AI6MapState
{
    /// <summary>One building, and the groups that will soon be there.</summary>
    public sealed class PointState(PointInfo point)
    {
        private Arrivals attackers;
        private Arrivals defenders;
        private float defense;

        public readonly PointInfo point = point;

        /// <summary>How many units are on their way, by the index of their player.</summary>
        public readonly int[] playerUnitsOnTheWay = new int[point.battle.players.allPlayers.Length];

        /// <summary>How many units are on their way, by the number of their team.</summary>
        public readonly int[] teamUnitsOnTheWay = new int[point.battle.players.teams.Length + 1];

        /// <summary>The units inside on whom one can count.</summary>
        public float availableUnits { get; private set; }

        /// <summary>The first enemy whose units are on their way; none while only the computer player itself and its allies attack.</summary>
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

        /// <summary>Forgets all groups.</summary>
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
