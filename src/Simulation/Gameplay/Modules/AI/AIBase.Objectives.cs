namespace VL2.Gameplay.Modules.AI;

/// <summary>What the script of a map tells its computer players. Each way of thinking heeds as much of it as it can.</summary>
public abstract partial class AIBase
{
    // Buildings by their index; none: no wish.
    public int[]? objectiveSources { get; private set; }
    public int[]? objectiveTargets { get; private set; }
    public int[]? ignorePoints { get; private set; }

    /// <summary>Attacks take all units that there are, however many are needed.</summary>
    public bool useAllUnitsForAttack { get; set; }

    /// <summary>Looks at an attack again before each of its groups leaves.</summary>
    public bool enableAttackTesting { get; set; }
    public bool enableAttack { get; set; } = true;
    public bool enableRelocation { get; set; } = true;
    public bool enableDefense { get; set; } = true;
    public bool enableUpgrade { get; set; } = true;

    /// <summary>From where to attack.</summary>
    public void SetObjectiveSources(int[]? indexes) => objectiveSources = CopyUnlessEmpty(indexes);

    /// <summary>What to attack.</summary>
    public void SetObjectiveTargets(int[]? indexes) => objectiveTargets = CopyUnlessEmpty(indexes);

    /// <summary>What to leave alone.</summary>
    public void SetBotIgnorePoints(int[]? indexes) => ignorePoints = CopyUnlessEmpty(indexes);

    private static int[]? CopyUnlessEmpty(int[]? indexes) => indexes is { Length: > 0 } ? [.. indexes] : null;
}
