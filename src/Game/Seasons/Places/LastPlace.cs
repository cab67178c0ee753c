using VL2.Profiles;

namespace VL2.Seasons.Places;

/// <summary>
/// The place of the player when they last opened the ranking, to show how many places they have gained. It doesn't change until the page is closed.
/// </summary>
internal sealed class LastPlace
{
    private const string Key = "Places.Last";

    /// <summary>
    /// The saved number is the season multiplied by this factor, plus the place. The factor is larger than any place. The season is saved as well,
    /// because places are reset each season.
    /// </summary>
    private const long MostPlaces = 1_000_000_000;

    private readonly int place;

    public LastPlace()
    {
        var (then, place) = Math.DivRem(memory.Get(Key), MostPlaces);
        if (then == season) this.place = (int)place;
    }

    private static BinDataRaw memory => SocialUtils.player.binDataRaw;

    private static int season => SocialUtils.player.challenges.GetBattlePass()?.seasonId ?? 0;

    /// <summary>Saves the player's place for the next time.</summary>
    public static void Remember(int place)
    {
        if (place > 0) memory.Set(Key, season * MostPlaces + place);
    }

    /// <summary>The number of places gained since the player last opened the ranking; negative if they have been overtaken.</summary>
    public int CountGained(int now) => place == 0 ? 0 : place - now;
}
