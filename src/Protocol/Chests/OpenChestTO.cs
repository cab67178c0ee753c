namespace VL2.ServerApi;

/// <summary>Request to open a chest.</summary>
public sealed class OpenChestTO : ModelTO
{
    public long id;
    public bool byGems;
}
