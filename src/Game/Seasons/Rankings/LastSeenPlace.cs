using VL2.Profiles;

namespace VL2.Seasons.Rankings;

/// <summary>The player's place when they last looked at the season's rankings, to show how many places they have gained since then.</summary>
internal sealed class LastSeenPlace
{
    private const string Key = "Places.Last";

    /// <summary>
    /// The saved number is the season's id multiplied by this factor, plus the place. A saved place counts only in the same season.
    /// </summary>
    private const long MaxPlaces = 1_000_000_000;

    private readonly int place;

    public LastSeenPlace()
    {
        var (then, place) = Math.DivRem(memory.Get(Key), MaxPlaces);
        if (then == season) this.place = (int)place;
    }

    private static BinDataRaw memory => SocialUtils.player.binDataRaw;

    private static int season => SocialUtils.player.challenges.GetBattlePass()?.seasonId ?? 0;

    /// <summary>Saves the player's place for their next visit to the rankings.</summary>
    public static void Remember(int place)
    {
        if (place > 0) memory.Set(Key, season * MaxPlaces + place);
    }

    /// <summary>The number of places gained since the player's last visit to the rankings; negative if the player has lost places.</summary>
    public int CountGained(int now) => place == 0 ? 0 : place - now;
}
