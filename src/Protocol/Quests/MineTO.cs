namespace VL2.ServerApi;

public sealed class MineTO
{
    public int id;
    public int clientId;
    public bool activated;
    [RunsOut] public int secondsToNextReward;
    public CargoTO[]? startingRewards;
    public MineDailyRewardTO[]? dailyRewards;

    /// <summary>By this number the market sells it.</summary>
    public long product;

    /// <summary>All that was taken from it.</summary>
    public CargoTO[]? brought;
}
