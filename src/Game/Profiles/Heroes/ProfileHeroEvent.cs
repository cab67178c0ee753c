using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Heroes whom the player can win in an event that runs.</summary>
public sealed class ProfileHeroEvent : ProfileSection<Hero90ResponseTO>
{
    protected override IEnumerable<double> times => [data.tillSec];

    /// <summary>Seconds until the event ends; 0 if none runs.</summary>
    public long secondsLeft => GetSeconds(data.tillSec);

    /// <summary>How many points of the event a hero still takes; null if nobody can win them now.</summary>
    public int? CountPointsTo(int hero) => secondsLeft > 0 ? Array.Find(data.heroes ?? [], item => item.heroId == hero)?.value : null;
}
