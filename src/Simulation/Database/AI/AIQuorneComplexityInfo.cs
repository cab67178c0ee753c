using VL2.Gameplay.Modules.AI;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.Database;

/// <summary>Settings of the AI that plans its moves from a scan of the whole map.</summary>
public sealed class AIQuorneComplexityInfo : AIComplexityInfo
{
    public float analyzePeriod;
    public AIActionParameters attackParameters = new();
    public AIActionParameters defenseParameters = new();
    public int additionalAttackCount;
    public float increaseUnitsCoefficient;
    public int maxAttackTargets;
    public float upgradePeriod;
    public bool disablePointsConvertation;

    /// <summary>By how many percentage points the error of the AI's estimates grows each second.</summary>
    public float additionalErrorPrecentPerSecond;
    public float firstActionDelay;
    public PointType denitedToConvertPointTypes;
    public bool awaitForPlayerAction;

    public override Algorithm GetAlgorithm() => Algorithm.Quorne;

    public sealed class AIActionParameters
    {
        public float delayBetweenActions;

        /// <summary>The smallest share of a building's units that the AI sends, in percent.</summary>
        public float minPercentToAction;
        public int minCountPerBuilding;

        /// <summary>The most buildings that send units to the same target together; below 1 for any number.</summary>
        public int maxBuildingsForAction;
    }
}
