using KX.Content;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;

namespace VL2.Database;

public sealed partial class BattleParametersInfo
{
    public sealed record Common
    {
        public bool isMultiplayer;
        public Mode mode;
        public ModType winMode;

        /// <summary>The number of units side by side in a marching group, and so the number of lanes of a route.</summary>
        public int unitsInRow = 8;
        public int maxWeaponLevel = 4;

        /// <summary>Whether players are told during a match about achievements that they complete; 0 for no.</summary>
        public OverridableInt tellsStatistics = 1;
        public float endGameTimeout = 2;
        public float surrenderTimeout = 1;

        /// <summary>How many points the score of the throne's owner falls per second.</summary>
        public float kingOfTheHillScoreVelocity = 1;
        public float dominationTimeout = 1.5f;

        /// <summary>The length of a timed match outside campaigns, in seconds.</summary>
        public float timeModTimeout = 120;
        public TimeModWinCondition timeModWinCondition;
        public float timeWinConditionPointsComparisonCoefficient = 1;
        public TimeMod timeModParameters;

        /// <summary>The leader wins a timed match only with at least this many times as many buildings as each opponent. A tie is a draw.</summary>
        public float timeModLead => timeModWinCondition == TimeModWinCondition.PointsComparison ? timeWinConditionPointsComparisonCoefficient : 1;
    }

    /// <summary>When a team of computer players counts as beaten and gives up.</summary>
    public sealed class Surrender
    {
        /// <summary>The team can count as beaten only while its army is below this share of the strongest other team's.</summary>
        public float armyShare;

        /// <summary>The most buildings with which the team can count as beaten.</summary>
        public int mostBuildings;

        /// <summary>For how many seconds the team has to count as beaten before it gives up.</summary>
        public float duration;
    }

    /// <summary>What decides a timed match.</summary>
    public enum TimeModWinCondition : byte
    {
        MaxPoints,
        PointsComparison,
    }

    public struct TimeMod
    {
        public Item[]? items;

        public struct Item
        {
            public float cooldown;
            public float speed;
        }
    }

    public sealed record Morale
    {
        public float minValue;
        public float maxValue = 8000;
        public float toBattlePointsConvertFactor = 1;
        public float unitsToPointsCoefficient = 1;

        // A match sets the current multipliers from their defaults.
        public float defaultPointsIncreaseMultiplier = 1;
        public float pointsIncreaseMultiplier = 1;
        public float defaultPointsDecreaseMultiplier = 1;
        public float pointsDecreaseMultiplier = 1;
    }

    /// <summary>Bonuses that players buy step by step with morale. Each step of a bonus costs more than the last.</summary>
    public sealed class ManualMorale
    {
        public float attackStep = 0.01f;
        public float defenseStep = 0.01f;
        public float speedStep = 0.001f;
        public float critChanceStep = 0.01f;
        public float critDamageStep = 0.01f;
        public int baseCost = 2;
        public int baseDelta = 3;
        public float addMoraleFactor = 1;
        public float subtractMoraleFactor = 1;
    }

    /// <summary>Rules that depend on the league of the players.</summary>
    public sealed class CustomConfigsByLeague
    {
        /// <summary>The leagues that have special rules, from the highest down to 0.</summary>
        public Item[]? items;

        public CustomRulesInfo? GetCustomRuleByLeagueMax(int league)
            => (items ?? []).FirstOrDefault(item => item.leagueIndex == league).customRulesInfo;

        public struct Item
        {
            public int leagueIndex;
            public CustomRulesInfo? customRulesInfo;
        }
    }

    public sealed class SuddenDeath
    {
        public SuddenDeathInfo? defaultInfo;
        public Item[]? items;

        public SuddenDeathInfo? GetInfo(int heroRank)
        {
            foreach (var item in items ?? [])
                if (item.heroRank == heroRank) return item.info;
            return defaultInfo;
        }

        public struct Item
        {
            public int heroRank;
            public SuddenDeathInfo? info;
        }
    }
}
