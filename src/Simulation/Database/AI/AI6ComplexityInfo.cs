using KX.Engine;
using VL2.Gameplay.Modules.AI;

namespace VL2.Database;

/// <summary>The numbers of the opponent that ranks all it could do and does the best.</summary>
public sealed class AI6ComplexityInfo : AIComplexityInfo
{
    public AI6SharedComplexityInfo shared = new();
    public AI6BuildingWorth worth = new();
    public AI6CustomFactory? customAI;

    /// <summary>The moments at which the opponent gives up. One of them is enough.</summary>
    public AI6DefeatConditions[] defeatConditions = [];

    /// <summary>The buildings that the opponent leaves alone at the beginning.</summary>
    public AttackTimeout[] attackTimeouts = [];

    /// <summary>The buildings that are worth more or less to the opponent than they look.</summary>
    public PointRankFactor[] pointRankFactorAdjustments = [];

    /// <summary>How far around a building the opponent looks for enemies who could strike back.</summary>
    public float counterAttackScanRadiusFactor = 1;

    /// <summary>How many times as fast as the enemy's next units the opponent has to be to help a building. At 0 it helps everywhere.</summary>
    public float canDefendPointMinTimeFactor = 1;
    public float towerRankFactor = 1;
    public float smithyRankFactor = 1;

    /// <summary>By how much the opponent overrates distances. Above 1 it sends more, since garrisons grow until its armies are there.</summary>
    public float attackDistanceFactor = 1;

    /// <summary>The smallest group that the opponent sends; below 1 the one of its <see cref="shared"/> numbers.</summary>
    public int minGroupSizeOverride;

    /// <summary>The seconds of the match before the opponent builds.</summary>
    public float upgradeTimeout;
    public bool allowConvert = true;

    public override Algorithm GetAlgorithm() => Algorithm.AI6;

    public float GetAttackTimeout(int pointIndex)
    {
        foreach (var item in attackTimeouts)
            if (item.pointIndex == pointIndex) return item.timeout;
        return 0;
    }

    public float GetPointRankFactor(int pointIndex, float battleTime)
    {
        foreach (var item in pointRankFactorAdjustments)
            if (item.pointIndex == pointIndex) return item.rankFactorCurve.Evaluate(battleTime);
        return 1;
    }

    public int GetMinGroupSize() => minGroupSizeOverride >= 1 ? minGroupSizeOverride : shared.minGroupSize;

    public struct AttackTimeout
    {
        public int pointIndex;
        public float timeout;
    }

    public sealed class PointRankFactor
    {
        public int pointIndex;

        /// <summary>The factor over the seconds of the match.</summary>
        public Curve rankFactorCurve = new();
    }
}

/// <summary>How quick and how careful an opponent is, for all records of the same difficulty.</summary>
public sealed class AI6SharedComplexityInfo : DataAsset
{
    // The seconds from one decision to the next. Between these it is as fast as the people in the match.
    public float minDelay;
    public float maxDelay;

    /// <summary>The opponent keeps the middle of its own pace, however fast the people in the match are.</summary>
    public bool ignoreAverageActionTime;

    // The most buildings from which the opponent sends at once; 0 for any number.
    public int attackLimitPerUpdate;
    public int defenseLimitPerUpdate;

    /// <summary>The opponent never builds at two places at the same time.</summary>
    public bool limitOneUpgrade;

    /// <summary>The groups of an attack set out at different times, so that they arrive together.</summary>
    public bool structuredAttacks;

    /// <summary>
    /// The distance from which the opponent thinks its attacks come: at 0 that of its nearest building, at 1 that of its farthest. The farther, the
    /// more it wants to send, and the more it builds instead.
    /// </summary>
    public float attackDistanceSafety = 1;

    /// <summary>The part of the enemies nearby for whom the opponent keeps units at home.</summary>
    public float reserveUnitsForCounterAttackFactor;

    /// <summary>
    /// The part of its largest possible army from which on the opponent keeps units at home only because of people. Computer players who are all as
    /// careful would wait for each other until time runs out.
    /// </summary>
    public float fullArmy = float.PositiveInfinity;

    // How much faster than others the opponent gains morale, and loses it.
    public float increaseMoraleCoefficient = 1;
    public float decreaseMoraleCooldownCoefficient = 1;

    /// <summary>
    /// How many seconds ahead the opponent sees that the land on which it can act moves on or shrinks. It leaves what will be lost.
    /// </summary>
    public float foresight;

    /// <summary>The smallest group that the opponent sends to attack.</summary>
    public int minGroupSize = 16;
}

/// <summary>
/// What buildings are worth to an opponent that ranks all it could do. Each list goes by the forges that it has, beginning with none; the last number
/// counts for all who have more.
/// </summary>
public sealed class AI6BuildingWorth : DataAsset
{
    /// <summary>What it is worth to hold a village, by its level. Better weapons make it worth more to have many units.</summary>
    public float[][] villages = [];

    /// <summary>What it is worth to enlarge a village, by its present level. One at the last level can't grow any more.</summary>
    public float[][] upgrades = [];

    // What it is worth to turn a building into a village, a forge or a tower. The opponent does so where the building is worth less as it is.
    public float[] newVillage = [];
    public float[] newSmithy = [];
    public float[] newTower = [];
}
