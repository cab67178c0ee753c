using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Heroes that the player can win in a running event.</summary>
public sealed class ProfileHeroEvent : ProfileSection<Hero90ResponseTO>
{
    protected override IEnumerable<double> times => [data.tillSec];

    /// <summary>Seconds until the event ends; 0 if none runs.</summary>
    public long secondsLeft => GetSeconds(data.tillSec);

    /// <summary>Returns how many event points the player still needs for a hero; null if the hero can't be won now.</summary>
    public int? CountPointsTo(int hero) => secondsLeft > 0 ? Array.Find(data.heroes ?? [], item => item.heroId == hero)?.value : null;
}
