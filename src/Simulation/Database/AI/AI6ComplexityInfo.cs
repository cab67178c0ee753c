using KX.Engine;
using VL2.Gameplay.Modules.AI;

namespace VL2.Database;

/// <summary>Settings of the AI that ranks all possible actions and does the best one that it can afford.</summary>
public sealed class AI6ComplexityInfo : AIComplexityInfo
{
    public AI6SharedComplexityInfo shared = new();
    public AI6BuildingWorth worth = new();
    public AI6CustomFactory? customAI;

    /// <summary>Sets of conditions. The AI can give up when all conditions of one set hold.</summary>
    public AI6DefeatConditions[] defeatConditions = [];

    /// <summary>Buildings that the AI attacks only after they have been in the playable area for some seconds.</summary>
    public AttackTimeout[] attackTimeouts = [];

    /// <summary>Factors for buildings that the AI is to rank higher or lower than usual.</summary>
    public PointRankFactor[] pointRankFactorAdjustments = [];

    /// <summary>Factor for the radius around a building in which the AI counts enemies who could strike back.</summary>
    public float counterAttackScanRadiusFactor = 1;

    /// <summary>
    /// The AI defends a building only if the time that the attacker's units need to get there, divided by the time that its own units need, is at
    /// least this.
    /// </summary>
    public float canDefendPointMinTimeFactor = 1;
    public float towerRankFactor = 1;
    public float smithyRankFactor = 1;

    /// <summary>
    /// Factor for the travel time that the AI assumes for an attack. The longer the time, the more units the AI sends, because garrisons grow in the
    /// meantime.
    /// </summary>
    public float attackDistanceFactor = 1;

    /// <summary>Replaces <see cref="AI6SharedComplexityInfo.minGroupSize"/> if it is at least 1.</summary>
    public int minGroupSizeOverride;

    /// <summary>Seconds at the beginning of a match in which the AI neither upgrades nor converts buildings.</summary>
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

/// <summary>How fast and how careful the AI is.</summary>
public sealed class AI6SharedComplexityInfo : DataAsset
{
    // Seconds between decisions. Within these limits the AI adapts to the pace of the human players.
    public float minDelay;
    public float maxDelay;

    /// <summary>The AI always uses the average of both delays, however fast the human players are.</summary>
    public bool ignoreAverageActionTime;

    // The most buildings that send units for one attack, and for one defence; 0 for any number. Attacks with structuredAttacks have no limit.
    public int attackLimitPerUpdate;
    public int defenseLimitPerUpdate;

    /// <summary>The AI upgrades or converts only one building at a time.</summary>
    public bool limitOneUpgrade;

    /// <summary>The groups of an attack set out at different times, so that they arrive together.</summary>
    public bool structuredAttacks;

    /// <summary>
    /// How far the AI assumes its attackers have to go: 0 stands for the distance from its nearest building to the target, 1 for that from its
    /// farthest. Above 1 it never attacks.
    /// </summary>
    public float attackDistanceSafety = 1;

    /// <summary>How many units the AI keeps at home against a counterattack, as a share of the enemy units nearby.</summary>
    public float reserveUnitsForCounterAttackFactor;

    /// <summary>
    /// Once the AI's army has reached this share of its largest possible size, the AI keeps units at home only against human players. Otherwise
    /// equally careful computer players would all wait for each other.
    /// </summary>
    public float fullArmy = float.PositiveInfinity;

    // Factors for how fast the AI gains morale, and for how fast it loses morale over time.
    public float increaseMoraleCoefficient = 1;
    public float decreaseMoraleCooldownCoefficient = 1;

    /// <summary>
    /// How many seconds ahead the AI knows that the playable area will move or shrink. It abandons the buildings that will be lost.
    /// </summary>
    public float foresight;

    /// <summary>The fewest units that the AI plans for an attack, or moves from a building to the front.</summary>
    public int minGroupSize = 16;
}

/// <summary>
/// What buildings are worth to the AI, depending on how many forges it owns. The first number in a row is for no forge, the second for one, and so
/// on. The last number also applies to more forges.
/// </summary>
public sealed class AI6BuildingWorth : DataAsset
{
    /// <summary>The worth of owning a village, by its level.</summary>
    public float[][] villages = [];

    /// <summary>The worth of upgrading a village, by its current level.</summary>
    public float[][] upgrades = [];

    // The worth of a new village, forge or tower. The AI may convert a building that is currently worth less.
    public float[] newVillage = [];
    public float[] newSmithy = [];
    public float[] newTower = [];
}
