namespace VL2.ServerApi;

public sealed class MineTO
{
    public int id;
    public int clientId;
    public bool activated;
    public int secondsToNextReward;
    public CargoTO[]? startingRewards;
    public MineDailyRewardTO[]? dailyRewards;
    public string? productAlias;
    public string? inApp;
    public string? inAppOld;

    /// <summary>All that was taken from it.</summary>
    public CargoTO[]? brought;
}
