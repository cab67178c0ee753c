namespace VL2.ServerApi;

public sealed class ProductCampaignTO : ProductTO
{
    public int groupId;
    public bool partiallyFree;
    public int missionId;
    public int[]? missionIds;
}
