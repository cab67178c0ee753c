using KX.Engine;
using VL2.Gameplay.Modules.AI;

namespace VL2.Database;

/// <summary>Settings of the AI that ranks all possible actions and does the best one.</summary>
public sealed class AI6ComplexityInfo : AIComplexityInfo
{
    public AI6SharedComplexityInfo shared = new();
    public AI6BuildingWorth worth = new();
    public AI6CustomFactory? customAI;

    /// <summary>Sets of conditions. The AI can give up as soon as one set holds.</summary>
    public AI6DefeatConditions[] defeatConditions = [];

    /// <summary>Buildings that the AI only attacks after they have been in the playable area for some seconds.</summary>
    public AttackTimeout[] attackTimeouts = [];

    /// <summary>Factors for buildings that the AI is to rank higher or lower than usual.</summary>
    public PointRankFactor[] pointRankFactorAdjustments = [];

    /// <summary>Factor for the radius around a building in which the AI counts enemies who could strike back.</summary>
    public float counterAttackScanRadiusFactor = 1;

    /// <summary>
    /// The AI helps a building only if enemy reinforcements take at least this many times as long to get there as its own; 0: always.
    /// </summary>
    public float canDefendPointMinTimeFactor = 1;
    public float towerRankFactor = 1;
    public float smithyRankFactor = 1;

    /// <summary>
    /// Factor for distances in the AI's estimates. Above 1 it sends more units, because it expects garrisons to grow for longer until its units
    /// arrive.
    /// </summary>
    public float attackDistanceFactor = 1;

    /// <summary>The smallest group that the AI sends; below 1 the value in <see cref="shared"/> applies.</summary>
    public int minGroupSizeOverride;

    /// <summary>Seconds at the beginning of a match in which the AI doesn't build.</summary>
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

        /// <summary>The factor as a curve over the seconds of the match.</summary>
        public Curve rankFactorCurve = new();
    }
}

/// <summary>How fast and how careful the AI is. Shared by all records of the same difficulty.</summary>
public sealed class AI6SharedComplexityInfo : DataAsset
{
    // Seconds between decisions. Within these limits the AI adapts to the pace of the human players.
    public float minDelay;
    public float maxDelay;

    /// <summary>The AI always uses the average of both delays, however fast the human players are.</summary>
    public bool ignoreAverageActionTime;

    // The most buildings from which the AI sends units at once; 0 for any number.
    public int attackLimitPerUpdate;
    public int defenseLimitPerUpdate;

    /// <summary>The AI never builds in two places at the same time.</summary>
    public bool limitOneUpgrade;

    /// <summary>The groups of an attack set out at different times, so that they arrive together.</summary>
    public bool structuredAttacks;

    /// <summary>
    /// The distance that the AI assumes for its attacks: 0 is that of its nearest building, 1 that of its farthest. The larger it is, the more units
    /// the AI wants for an attack. Above 1 it never attacks.
    /// </summary>
    public float attackDistanceSafety = 1;

    /// <summary>How many units the AI keeps at home against a counterattack, as a share of the enemy units nearby.</summary>
    public float reserveUnitsForCounterAttackFactor;

    /// <summary>
    /// Once its army has reached this share of the largest possible one, the AI keeps units at home only against human players. Otherwise computer
    /// players who are all equally careful would wait for each other until time runs out.
    /// </summary>
    public float fullArmy = float.PositiveInfinity;

    // Factors for how fast the AI gains morale, and for how fast it loses morale over time.
    public float increaseMoraleCoefficient = 1;
    public float decreaseMoraleCooldownCoefficient = 1;

    /// <summary>
    /// How many seconds ahead the AI knows that the playable area will move or shrink. It abandons the buildings that will be lost.
    /// </summary>
    public float foresight;

    /// <summary>The smallest group that the AI sends to attack.</summary>
    public int minGroupSize = 16;
}

/// <summary>
/// What buildings are worth to the AI that ranks all possible actions. This depends on how many forges the AI owns: in each row of numbers, the first
/// is for none, and the last also for all higher counts.
/// </summary>
public sealed class AI6BuildingWorth : DataAsset
{
    /// <summary>
    /// The worth of holding a village, by its level. It rises with the number of forges, because better weapons make many units worth more.
    /// </summary>
    public float[][] villages = [];

    /// <summary>The worth of upgrading a village, by its current level. The last level can't be upgraded.</summary>
    public float[][] upgrades = [];

    // The worth of a new village, forge or tower. The AI converts a building that is worth less as it is.
    public float[] newVillage = [];
    public float[] newSmithy = [];
    public float[] newTower = [];
}
