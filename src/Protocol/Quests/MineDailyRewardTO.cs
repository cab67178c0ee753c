namespace VL2.ServerApi;

public sealed class MineDailyRewardTO
{
    public Status status;
    public CargoTO[]? rewards;

    /// <summary>State of a daily mine reward.</summary>
    public enum Status
    {
        NotCollected = 0,
        Collected = 1,
        Missed = 2,
        ReadyToCollect = 3,
    }
}
