namespace VL2.ServerApi;

/// <summary>Request to open one of the player's unopened chests.</summary>
public sealed class OpenCargoTO : ModelTO
{
    /// <summary>The position of the chest; 0 for the newest.</summary>
    public long id;

    /// <summary>Whether the player also takes all rewards that their medals have earned.</summary>
    public bool withMedals;
}

public sealed class OpenCargoResponseTO : ModelTO
{
    public DropItemResponseTO? drop;

    /// <summary>The rewards for medals; null if the request didn't ask for them.</summary>
    public DropItemResponseTO[]? forMedals;
}

public sealed class OpenAllCargoesResponseTO : ModelTO
{
    public DropItemResponseTO[]? drops;
}

/// <summary>The rewards from campaign chests, or from one of the <see cref="GiftOccasions"/>.</summary>
public sealed class OpenCampaignCargoResponseTO : ModelTO
{
    public DropItemResponseTO[]? drops;
}

/// <summary>Request to open a campaign chest.</summary>
public sealed class CampaignChestTO : ModelTO
{
    /// <summary>An <see cref="id"/> that stands for all waiting rewards of the campaign.</summary>
    public const int All = 0;

    public int seasonId;
    public int id;
}

/// <summary>Request to open the chest that was left with the smith.</summary>
public sealed class OpenChestTO : ModelTO
{
    public long id;

    /// <summary>Whether the player pays to open the chest before it is ready.</summary>
    public bool byGems;
}

public sealed class DropItemResponseListTO : ModelTO
{
    public DropItemResponseTO[]? drops;
}

public sealed class FairBuyResponseTO : ModelTO
{
    public DropItemResponseTO[]? chests;
}
