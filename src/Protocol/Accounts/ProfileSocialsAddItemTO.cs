namespace VL2.ServerApi;

/// <summary>The player says how they are called on a network. An earlier name there goes.</summary>
public sealed class ProfileSocialsAddItemTO : ModelTO
{
    public int networkId;
    public string? account;
}
