namespace VL2.ServerApi;

/// <summary>Answer of opening one cargo.</summary>
public sealed class OpenCargoResponseTO : ModelTO
{
    public DropItemResponseTO? drop;
}

/// <summary>Answer of opening all cargoes.</summary>
public sealed class OpenAllCargoesResponseTO : ModelTO
{
    public DropItemResponseTO[]? drops;
}

/// <summary>Answer of opening a campaign cargo.</summary>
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

/// <summary>Request to open the chest that the smith has made better.</summary>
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
