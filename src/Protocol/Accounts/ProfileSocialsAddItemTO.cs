namespace VL2.ServerApi;

/// <summary>Request to link a social account.</summary>
public sealed class ProfileSocialsAddItemTO : ModelTO
{
    public int networkId;
    public string? account;
}
