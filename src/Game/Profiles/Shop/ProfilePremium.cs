using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The player's premium: a time in which chests hold more.</summary>
public sealed class ProfilePremium : ProfileSection<ProfileResponseTO.PremiumTO>
{
    public long secs => GetSeconds(data.secs);

    /// <summary>The factor by which chests hold more gold.</summary>
    public float chestsGoldFactor => IsActive() ? data.chestsGoldFactor : 1;

    /// <summary>How much more gold chests hold with premium, in percent, also as long as it doesn't run.</summary>
    public int goldPercent => (int)MathF.Round((data.chestsGoldFactor - 1) * 100);

    /// <summary>How many more quests are asked for each day.</summary>
    public int dailyQuests => data.dailyQuests;

    /// <summary>What premium has brought since it has begun.</summary>
    public CargoTO[] brought => data.brought ?? [];

    protected override IEnumerable<double> times => [data.secs];

    public bool IsActive() => secs > 0;
}
