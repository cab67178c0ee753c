using VL2.Profiles;

namespace VL2.Seasons.Places;

/// <summary>
/// The place in the season on which players have seen themselves when they looked last. So they learn how far they have come since. It stays the same
/// until they leave the page.
/// </summary>
internal sealed class LastPlace
{
    private const string Key = "Places.Last";

    /// <summary>More places than there are. The number that is remembered also tells the season, since each begins anew.</summary>
    private const long MostPlaces = 1_000_000_000;

    private readonly int place;

    public LastPlace()
    {
        var (then, place) = Math.DivRem(memory.Get(Key), MostPlaces);
        if (then == season) this.place = (int)place;
    }

    private static BinDataRaw memory => SocialUtils.player.binDataRaw;

    private static int season => SocialUtils.player.challenges.GetBattlePass()?.seasonId ?? 0;

    /// <summary>Remembers the player's place for the next time.</summary>
    public static void Remember(int place)
    {
        if (place > 0) memory.Set(Key, season * MostPlaces + place);
    }

    /// <summary>How many places players have gained who stand here now; below 0 if others have come past them.</summary>
    public int CountGained(int now) => place == 0 ? 0 : place - now;
}
