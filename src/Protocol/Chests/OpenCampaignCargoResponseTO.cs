namespace VL2.ServerApi;

/// <summary>Answer of opening a campaign cargo.</summary>
public sealed class OpenCampaignCargoResponseTO : ModelTO
{
    public DropItemResponseTO[]? drops;
}
