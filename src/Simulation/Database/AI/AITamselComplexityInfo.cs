using VL2.Gameplay.Modules.AI;

namespace VL2.Database;

/// <summary>Settings of the AI that takes whatever is easiest to get.</summary>
public sealed class AITamselComplexityInfo : AIComplexityInfo
{
    /// <summary>The least number of seconds between decisions.</summary>
    public float checkTime = 1;

    /// <summary>The most seconds by which a decision is delayed at random.</summary>
    public float hesitation = 0.3f;

    /// <summary>
    /// A building attacks another player only if it has more than this many times the units needed for that, unless the AI's army is full.
    /// </summary>
    public float caution = 1;

    public override Algorithm GetAlgorithm() => Algorithm.Tamsel;
}
