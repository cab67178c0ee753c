namespace VL2.ServerApi;

/// <summary>
/// Determines which rewards of an event have to be taken before others. The client draws the connections between them, and the server checks them.
/// </summary>
public static class RewardWays
{
    /// <summary>
    /// Returns all rewards, level by level, each with the rewards that have to be taken before it. If two neighbouring levels have the same number of
    /// rewards, each reward leads only to the one beside it. Otherwise each reward leads to all rewards of the next level.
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
