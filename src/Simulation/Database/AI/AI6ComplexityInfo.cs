using KX.Engine;
using VL2.Gameplay.Modules.AI;

namespace VL2.Database;

/// <summary>The numbers of the opponent that ranks all it could do and does the best.</summary>
public sealed class AI6ComplexityInfo : AIComplexityInfo
{
    public AI6SharedComplexityInfo shared = new();
    public AI6BuildingWorth worth = new();
    public AI6CustomFactory? customAI;

    /// <summary>When it gives up. Each of them is looked at on its own.</summary>
    public AI6DefeatConditions[] defeatConditions = [];

    /// <summary>Buildings that it leaves alone at the beginning.</summary>
    public AttackTimeout[] attackTimeouts = [];

    /// <summary>Buildings that are worth more or less to it than they look.</summary>
    public PointRankFactor[] pointRankFactorAdjustments = [];

    /// <summary>How far around a building it looks for enemies who could strike back.</summary>
    public float counterAttackScanRadiusFactor = 1;

    /// <summary>It helps only where it is so many times as fast as the enemy's next units. At 0 it helps everywhere.</summary>
    public float canDefendPointMinTimeFactor = 1;
    public float towerRankFactor = 1;
    public float smithyRankFactor = 1;

    /// <summary>How long it thinks its ways are: more than 1 makes it send more against what grows meanwhile.</summary>
    public float attackDistanceFactor = 1;

    /// <summary>Less than 1: as its <see cref="shared"/> numbers say.</summary>
    public int minGroupSizeOverride;

    /// <summary>The seconds of the match before it builds.</summary>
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

        /// <summary>By the seconds of the match.</summary>
        public Curve rankFactorCurve = new();
    }
}
