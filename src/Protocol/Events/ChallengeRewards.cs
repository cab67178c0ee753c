namespace VL2.ServerApi;

/// <summary>
/// Determines which rewards in an event's graph have to be taken before others. The client draws these dependencies, and the server enforces them.
/// </summary>
public static class RewardWays
{
    /// <summary>
    /// Returns all rewards, level by level, each with the rewards that have to be taken before it. These are all rewards of the previous level, or
    /// only the one with the same index if both levels have the same number of rewards.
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
