namespace VL2.ServerApi;

/// <summary>Request to unlink a social account.</summary>
public sealed class ProfileSocialsRemoveItemTO : ModelTO
{
    public int networkId;
}
