namespace VL2.ServerApi;

public sealed class ProfileSocialsItemTO : ModelTO
{
    public int networkId;
    public string? account;
}
