namespace VL2.ServerApi;

/// <summary>Identity, level and league of a user.</summary>
public class UserInfoBaseTO : ModelTO
{
    public long userId;
    public bool premiumFlag;
    public string? name;
    public int exp;
    public int leagueIndex;
    public int leaguePlace;
    public int leagueRating;
    public int bestLeagueIndex;
    public int bestLeagueRating;
    public int passiveTier;
    public float passiveTierProgress;
    public int botConfigId;
}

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

    /// <summary>Whether the user has left the server. Then their name isn't known any more.</summary>
    public bool hasLeft;
    public int avatarIndex;
    public int avatarBorderIndex;
}

/// <summary>The public profile of another user.</summary>
public sealed class UserProfileResponseTO : UserInfoSocialBaseTO
{
    public string? platform;
    public int heroClientId;
    public ProfileResponseTO.HeroClientTO[]? heroes;
    public ProfileResponseTO.StatisticTO? stat;
    public ThingsTO? things;
    public ProfileSocialsTO? socials;
    public ProfileResponseTO.PassiveTO? passiveSkills;
}
