namespace VL2.ServerApi;

/// <summary>Small bonuses that are free a few times a day. Client and server share these numbers.</summary>
public enum FreeUse
{
    /// <summary>A chest after a match that has brought none.</summary>
    MatchChest = 4,
    Gold = 9,

    /// <summary>The parcel beside the slot machine of an event.</summary>
    Machine = 12,
    PassPoints = 19,

    /// <summary>Shortens the wait for something at the market.</summary>
    Wait = 24,

    /// <summary>Replaces a booster that was used up in a lost battle.</summary>
    Boosters = 25,

    /// <summary>Saves a hero's win streak after a defeat.</summary>
    Row = 26,

    /// <summary>A turn of an event's wheel.</summary>
    Wheel = 27,

    /// <summary>Levels that a hero borrows for one battle.</summary>
    Levels = 28,
}

/// <summary>Request for one of the free uses of the day.</summary>
public sealed class AdVideoTO : ModelTO
{
    public int srcId;
    public long idx;
    public string? viewSource;
    public bool nv;
}

/// <summary>The result of a free use.</summary>
public sealed class AdVideoResponseTO : ModelTO
{
    public DropItemResponseTO[]? drops;

    /// <summary>What has happened to the boosters of a lost battle, if the free use was for boosters.</summary>
    public BattleDropTO.BoostersBurnTO? boostersBurn;
}
