namespace VL2.ServerApi;

/// <summary>By these numbers game and server know the small helps that are free a few times a day. The game has a button for each.</summary>
public enum FreeUse
{
    /// <summary>A chest after a match.</summary>
    MatchChest = 4,
    Gold = 9,

    /// <summary>What lies beside the machine of an event.</summary>
    Machine = 12,
    PassPoints = 19,

    /// <summary>Something at the market comes sooner.</summary>
    Wait = 24,

    /// <summary>One more of the boosters that a lost battle has used up.</summary>
    Boosters = 25,

    /// <summary>A hero keeps a row of wins that a defeat has ended.</summary>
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

/// <summary>What one of the free uses of the day has brought.</summary>
public sealed class AdVideoResponseTO : ModelTO
{
    public DropItemResponseTO[]? drops;

    /// <summary>What has become of the boosters of a lost battle, if it was about them.</summary>
    public BattleDropTO.BoostersBurnTO? boostersBurn;
}
