namespace Server.Economy;

/// <summary>What things are worth in gold, for those who can't use them (any more).</summary>
public sealed class Worth
{
    public required int copy;
    public required int soul;

    /// <summary>Once the player's own tree is complete.</summary>
    public required int rune;
    public required int activityToken;
    public required int sparePart;
    public required int gear;
    public required int skin;
    public required int emotion;

    /// <summary>What the player gets today: gold instead of things that aren't built yet. All else stays.</summary>
    public Reward Today(Reward reward) => reward.needs == null ? reward : new Reward
    {
        gold = reward.gold + reward.activityTokens * activityToken + reward.spareParts * sparePart
            + reward.gear * gear + reward.skins * skin,
        gems = reward.gems,
        runes = reward.runes,
        copies = reward.copies,
        souls = reward.souls,
        emotions = reward.emotions,
        passPoints = reward.passPoints,
        taskTokens = reward.taskTokens,
        chest = reward.chest,
    };
}
