using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>A player's accounts on social networks, as far as they are public.</summary>
public sealed class ProfileSocials : ProfileSection<ProfileSocialsTO>
{
    /// <summary>Returns the player's account name on a social network; null if none is public.</summary>
    public string? GetAccountByNetworkId(int networkId) => data.items?.FirstOrDefault(item => item.networkId == networkId)?.account;
}
