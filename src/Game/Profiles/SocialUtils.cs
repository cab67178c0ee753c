namespace VL2.Profiles;

/// <summary>Gives the whole game access to the player's profile.</summary>
public static class SocialUtils
{
    /// <summary>The profile of the current player.</summary>
    public static LocalProfile player => GetActive().GetLocalProfile(0);

    public static LocalSocialPlatform GetActive() => LocalSocialManager.instance.platform;
}
