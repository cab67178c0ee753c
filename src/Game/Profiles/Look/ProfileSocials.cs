using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>A player's accounts on other networks, if they publish them.</summary>
public sealed class ProfileSocials : ProfileSection<ProfileSocialsTO>
{
    /// <summary>Returns the account name on a network; null if the player doesn't publish it.</summary>
    public string? GetAccountByNetworkId(int networkId) => data.items?.FirstOrDefault(item => item.networkId == networkId)?.account;
}
