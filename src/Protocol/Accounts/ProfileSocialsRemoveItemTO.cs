namespace VL2.ServerApi;

public sealed class ProfileSocialsRemoveItemTO : ModelTO
{
    public int networkId;
}
