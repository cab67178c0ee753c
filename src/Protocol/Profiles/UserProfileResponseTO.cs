namespace VL2.ServerApi;

/// <summary>Answer about another user.</summary>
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
