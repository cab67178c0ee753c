using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>One hero, as far as somebody has come with them.</summary>
public sealed class ProfileHero
{
    public int heroId { get; private set; }

    /// <summary>0 for a hero whom they don't have.</summary>
    public int level { get; private set; }

    public int souls { get; private set; }

    public void SetInfo(UserProfile owner, ProfileResponseTO.HeroClientTO data)
    {
        (heroId, level, souls) = (data.clientId, data.level, data.souls);
    }
}
