namespace VL2.ServerApi;

/// <summary>Where somebody is with a step of a challenge.</summary>
public enum CustomRulesStatus : byte
{
    NotStarted,

    /// <summary>The reward can be taken.</summary>
    TakeAwait,
    Complete,
    Failed,
}
