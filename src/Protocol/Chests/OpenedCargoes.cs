namespace VL2.ServerApi;

public sealed class OpenCargoResponseTO : ModelTO
{
    public DropItemResponseTO? drop;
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
