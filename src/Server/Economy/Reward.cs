namespace Server.Economy;

/// <summary>What somebody gets, all of it together.</summary>
public sealed class Reward : Row
{
    public int gold;
    public int gems;
    public int runes;
    public int spareParts;

    /// <summary>Copies of cards that can still use them. The road of a hero gives them for the cards in that hero's slots.</summary>
    public int copies;

    /// <summary>For one of the player's heroes. The road of a hero gives them to that hero.</summary>
    public int souls;
    public int passPoints;

    /// <summary>For the roads of the daily and weekly tasks.</summary>
    public int taskTokens;

    /// <summary>For the wheel of an activity.</summary>
    public int activityTokens;
    public ChestKind chest;

    /// <summary>Pieces of gear, drawn like those of a toolbox.</summary>
    public int gear;

    /// <summary>Skins and emotions that the player doesn't have yet.</summary>
    public int skins;
    public int emotions;
}
