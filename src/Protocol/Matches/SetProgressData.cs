namespace VL2.ServerApi;

/// <summary>How far this client has loaded the match.</summary>
public sealed class SetProgressData : ModelTO
{
    /// <summary>From 0 to 1.</summary>
    public float value;
    public bool completed;
}
