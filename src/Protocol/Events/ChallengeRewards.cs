namespace VL2.ServerApi;

/// <summary>Which rewards of an event open others. The game draws the connections by it, and the server checks them.</summary>
public static class RewardWays
{
    /// <summary>
    /// All rewards, level by level, each with those that have to be taken first. If two neighbouring levels have the same number of rewards, each
    /// reward leads only to the one beside it; otherwise each leads to all.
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
