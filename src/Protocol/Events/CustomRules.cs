namespace VL2.ServerApi;

/// <summary>The progress of a group of rules.</summary>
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
