using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>How somebody is called on other networks, as far as they say so.</summary>
public sealed class ProfileSocials : ProfileSection<ProfileSocialsTO>
{
    /// <summary>The name on a network; null if they don't say.</summary>
    public string? GetAccountByNetworkId(int networkId) => data.items?.FirstOrDefault(item => item.networkId == networkId)?.account;
}
