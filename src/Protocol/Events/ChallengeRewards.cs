namespace VL2.ServerApi;

/// <summary>
/// Determines which rewards in an event's graph have to be taken before others. The client draws these dependencies, and the server enforces them.
/// </summary>
public static class RewardPrerequisites
{
    /// <summary>
    /// Returns each reward together with those of the previous level that have to be taken first. Between two levels of the same size, each reward
    /// needs only the one with the same index.
    /// </summary>
    public static IEnumerable<(T reward, T[] before)> Find<T>(IEnumerable<T[]> levels)
    {
        T[] before = [];
        foreach (var level in levels)
        {
            foreach (var (row, reward) in level.Index()) yield return (reward, before.Length == level.Length ? [before[row]] : before);
            before = level;
        }
    }
}

public sealed class TakeChallengeStepCargoTO : ModelTO
{
    public int challengeId;
    public int[]? stepIndex;
    public bool pass;
}

public sealed class TakeChallengeStepCargoResponseTO : ModelTO
{
    public DropItemResponseTO[]? drops;
}

public sealed class TakeChallengeGraphCargoTO : ModelTO
{
    public int challengeId;
    public int nodeId;
}

public sealed class TakeChallengeAllCargoTO : ModelTO
{
    public int challengeId;
}
