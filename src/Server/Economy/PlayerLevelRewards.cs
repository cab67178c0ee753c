namespace Server.Economy;

/// <summary>The rewards for each new level of the player. <see cref="VL2.ExperienceLevels"/> defines how much experience each level takes.</summary>
public sealed class PlayerLevelRewards
{
    /// <summary>The rewards for levels 1, 2, 3 and so on. After the last one they are repeated.</summary>
    [NotEmpty] public required Reward[] rewards;

    /// <summary>What the second round of the rewards brings in addition. The third round brings it twice, and so on.</summary>
    public required Reward more;

    public Reward GetReward(int level)
    {
        var (rounds, place) = Math.DivRem(level - 1, rewards.Length);
        return [.. rewards[place], .. Enumerable.Repeat(more, rounds).SelectMany(some => some)];
    }
}
