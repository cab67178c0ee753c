namespace VL2.ServerApi;

/// <summary>Platform accounts and avatar of a user.</summary>
public class UserInfoSocialBaseTO : UserInfoBaseTO
{
    public string? platformId;
    public string? sharedData;
    public string? steamId;
    public string? appleId;
    public string? androidId;
    public string? nswitchId;
    public string? psnId;
    public string? facebookId;

    /// <summary>Nobody knows their name any more, since they wanted to be forgotten.</summary>
    public bool hasLeft;
    public int avatarIndex;
    public int avatarBorderIndex;
}
