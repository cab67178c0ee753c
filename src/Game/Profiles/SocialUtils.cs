namespace VL2.Profiles;

/// <summary>The way to the profile of whoever plays, for the whole game.</summary>
public static class SocialUtils
{
    /// <summary>Whoever plays here, as their server has last described them.</summary>
    public static LocalProfile player => GetActive().GetLocalProfile(0);

    public static LocalSocialPlatform GetActive() => LocalSocialManager.instance.platform;
}
