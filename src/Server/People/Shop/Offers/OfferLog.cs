using VL2.Database;

namespace Server.People;

/// <summary>What somebody is offered for a while.</summary>
public sealed class OfferLog
{
    public int lastId;
    public List<OpenOffer> open = [];
}

public sealed class OpenOffer
{
    public int id;

    /// <summary>Its line in the economy.</summary>
    public int number;

    /// <summary>For whom it is; 0 if it is for all.</summary>
    public int hero;

    /// <summary>Of the piece that it is about, if it is about one.</summary>
    public HeroInventoryItemRarity rarity;

    /// <summary>The number of the event to which it belongs; 0 if it belongs to none.</summary>
    public int feast;

    /// <summary>In milliseconds since 1970.</summary>
    public long until;

    /// <summary>Somebody has looked at it: from then on its hours run.</summary>
    public bool isSeen;

    /// <summary>So many of its steps were bought.</summary>
    public int bought;
}
