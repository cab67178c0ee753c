using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Heroes that the player can win in a running event, and the chests that victories fill there.</summary>
public sealed class ProfileHeroEvent : ProfileSection<Hero90ResponseTO>
{
    protected override IEnumerable<double> times
        => [data.tillSec, data.chest90?.sec ?? 0, .. (data.moreChests ?? []).Select(chest => chest.sec)];

    /// <summary>Seconds until the event ends; 0 if none runs.</summary>
    public long secondsLeft => GetSeconds(data.tillSec);

    /// <summary>Returns how many event points the player still needs for a hero; null if the hero can't be won now.</summary>
    public int? CountPointsTo(int hero) => secondsLeft > 0 ? Array.Find(data.heroes ?? [], item => item.heroId == hero)?.value : null;

    /// <summary>The chest of the event with this number; null if it has none, or if the server is older.</summary>
    public ChestsTO.WinsTO? FindChest(int number)
        => data.chest90?.id == number ? data.chest90 : Array.Find(data.moreChests ?? [], chest => chest.id == number);

    /// <summary>Seconds until victories begin to fill the event's next chest; 0 if they do already.</summary>
    public long GetSecondsToChest(int number) => GetSeconds(FindChest(number)?.sec ?? 0);
}
