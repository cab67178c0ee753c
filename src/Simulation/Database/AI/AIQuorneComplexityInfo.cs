using VL2.Gameplay.Modules.AI;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.Database;

/// <summary>The numbers of the opponent that plans its moves from a scan of the whole board.</summary>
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

    /// <summary>How much worse the opponent guesses with every second, in percent.</summary>
    public float additionalErrorPrecentPerSecond;
    public float firstActionDelay;
    public PointType denitedToConvertPointTypes;
    public bool awaitForPlayerAction;

    public override Algorithm GetAlgorithm() => Algorithm.Quorne;

    public sealed class AIActionParameters
    {
        public float delayBetweenActions;

        /// <summary>The part of the units in a building that the opponent sends at least, in percent.</summary>
        public float minPercentToAction;
        public int minCountPerBuilding;

        /// <summary>The most buildings from which the opponent sends at once; below 1 for any number.</summary>
        public int maxBuildingsForAction;
    }
}
