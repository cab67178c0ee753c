using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Accounts elsewhere that somebody has linked.</summary>
public sealed class ProfileSocials
{
    public ProfileSocialsItemTO[] items { get; private set; } = [];

    public void SetData(ProfileSocialsTO? data) => items = data?.items ?? [];
}
