namespace VL2.Rewards;

public enum RewardState
{
    /// <summary>Only to be looked at.</summary>
    Shown,

    /// <summary>Not reached yet.</summary>
    Far,

    /// <summary>The nearest of those.</summary>
    Next,

    /// <summary>A press takes it.</summary>
    Ready,
    Taken,

    /// <summary>Only for those who have bought something first.</summary>
    Locked,

    /// <summary>The same, but whoever buys it could take this at once.</summary>
    Offered,
}
