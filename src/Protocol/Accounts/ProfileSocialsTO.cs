namespace VL2.ServerApi;

/// <summary>Social accounts linked to the profile.</summary>
public sealed class ProfileSocialsTO : ModelTO
{
    public ProfileSocialsItemTO[]? items;
}
