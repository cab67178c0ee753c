namespace VL2.ServerApi;

/// <summary>Request to link the current account with a platform account.</summary>
public sealed class ProfileLinkTO : ModelTO
{
    public byte authType;
    public string? uid;
    public long userId;
    public string? duid;
}
