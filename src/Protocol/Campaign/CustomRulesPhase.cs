namespace VL2.ServerApi;

/// <summary>Of a group of rules.</summary>
public enum CustomRulesPhase : byte
{
    Waiting,
    InProgress,
    Complete,
}
