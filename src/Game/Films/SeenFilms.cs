using VL2.Database;
using VL2.Profiles;

namespace VL2.Films;

/// <summary>Films begin by themselves, but each only once.</summary>
internal static class SeenFilms
{
    private const string Key = "Films.Seen.";

    public static bool IsNew(MovieInfo movie) => movie.playAuto && SocialUtils.player.binDataRaw.Get(Key + movie.id) == 0;

    public static void Add(MovieInfo movie) => SocialUtils.player.binDataRaw.Set(Key + movie.id, 1);
}
