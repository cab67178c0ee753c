namespace Server.Economy;

/// <summary>What things are worth in gold, for those who can't use them (any more).</summary>
public sealed class Worth
{
    public required int gem;
    public required int rune;
    public required int sparePart;
    public required int copy;
    public required int soul;
    public required int passPoint;
    public required int taskToken;
    public required int activityToken;
    public required int gear;
    public required int skin;
    public required int emotion;

    /// <summary>What the player gets today: gold instead of what isn't built yet.</summary>
    public Reward Today(Reward reward) => reward.needs == null ? reward : new Reward { gold = InGold(reward), chest = reward.chest };

    private int InGold(Reward reward)
        => reward.gold + reward.gems * gem + reward.runes * rune + reward.spareParts * sparePart + reward.copies * copy
            + reward.souls * soul + reward.passPoints * passPoint + reward.taskTokens * taskToken
            + reward.activityTokens * activityToken + reward.gear * gear + reward.skins * skin + reward.emotions * emotion;
}
