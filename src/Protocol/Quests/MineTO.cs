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
}
