namespace VL2.ServerApi;

public sealed class MinesTO : ModelTO
{
    public MineTO[]? mines;
}

public sealed class MineTO
{
    public int id;
    public int clientId;
    public bool activated;
    [CountsDown] public int secondsToNextReward;
    public CargoTO[]? startingRewards;
    public MineDailyRewardTO[]? dailyRewards;

    /// <summary>The id of the product with which the player buys the mine at the market.</summary>
    public long product;

    /// <summary>All rewards that the player has taken from the mine.</summary>
    public CargoTO[]? brought;
}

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

public sealed class MineClaimRewardTO : ModelTO
{
    public int mineId;
}

public sealed class MineClaimResponseTO : ModelTO
{
    public DropItemResponseTO[]? drops;
}
