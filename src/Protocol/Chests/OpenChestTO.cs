namespace VL2.ServerApi;

/// <summary>Request to open the chest that the smith has made better.</summary>
public sealed class OpenChestTO : ModelTO
{
    public long id;

    /// <summary>Also if it isn't ready yet.</summary>
    public bool byGems;
}
