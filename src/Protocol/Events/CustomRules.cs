namespace VL2.ServerApi;

/// <summary>How far a group of rules has come.</summary>
public enum CustomRulesPhase : byte
{
    Waiting,
    InProgress,
    Complete,
}

/// <summary>Where somebody is with a step of a challenge.</summary>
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
