using VL2.Gameplay.Modules.AI;

namespace VL2.Database;

/// <summary>The numbers of the opponent that takes whatever is easiest to get.</summary>
public sealed class AITamselComplexityInfo : AIComplexityInfo
{
    /// <summary>The seconds from one decision to the next, at least.</summary>
    public float checkTime = 1;

    /// <summary>
    /// The most seconds by which a decision can come later, by chance. Without that, whoever sits at the better place would always win.
    /// </summary>
    public float hesitation = 0.3f;

    /// <summary>How many times the units that it takes the opponent wants before it attacks another player.</summary>
    public float caution = 1;

    public override Algorithm GetAlgorithm() => Algorithm.Tamsel;
}
