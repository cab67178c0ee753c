using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Premium time, which brings more gold in chests and more daily quests.</summary>
public sealed class ProfilePremium : ProfileSection<ProfileResponseTO.PremiumTO>
{
    public long secs => GetSeconds(data.secs);

    /// <summary>The current factor for the gold in chests.</summary>
    public float chestsGoldFactor => IsActive() ? data.chestsGoldFactor : 1;

    /// <summary>How much more gold chests contain with premium, in percent. Also valid while the player has no premium.</summary>
    public int goldPercent => (int)MathF.Round((data.chestsGoldFactor - 1) * 100);

    /// <summary>The number of additional daily quests with premium.</summary>
    public int dailyQuests => data.dailyQuests;

    /// <summary>The additional rewards that the player has received since their premium time began.</summary>
    public CargoTO[] brought => data.brought ?? [];

    protected override IEnumerable<double> times => [data.secs];

    public bool IsActive() => secs > 0;
}
