namespace VL2.ServerApi;

/// <summary>Whether an event's group of rules will begin, is running, or is over.</summary>
public enum CustomRulesPhase : byte
{
    Waiting,
    InProgress,
    Complete,
}

/// <summary>The state of a step in a challenge.</summary>
public enum CustomRulesStatus : byte
{
    NotStarted,

    /// <summary>The reward can be taken.</summary>
    TakeAwait,
    Complete,
    Failed,
}

public sealed class CustomRulesTakeRewardTO : ModelTO
{
    public int id;
    public int index;
    public int dropIndex;
}

public sealed class CustomRulesTakeRewardResponseTO : ModelTO
{
    public DropItemResponseTO[]? drops;
}
