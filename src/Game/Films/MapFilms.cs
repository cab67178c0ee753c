using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Films;

/// <summary>The films of single maps: one before the player's first battle there, and one after their first victory.</summary>
public static class MapFilms
{
    /// <param name="goOn">Called when the film is over, or at once where there is nothing new to see.</param>
    public static void ShowNew(Pictures pictures, MovieInfo? movie, Action goOn)
    {
        if (movie is { movie: Film film } && SeenFilms.IsNew(movie))
        {
            SeenFilms.Add(movie);
            WindowSystem.Show<FullscreenVideoScreen>(screen => screen.OnParametersPass(pictures, film, goOn));
        }
        else goOn();
    }
}

/// <summary>Remembers which films the player has seen, since each begins by itself only once.</summary>
internal static class SeenFilms
{
    private const string Key = "Films.Seen.";

    public static bool IsNew(MovieInfo movie) => movie.playAuto && SocialUtils.player.binDataRaw.Get(Key + movie.id) == 0;

    public static void Add(MovieInfo movie) => SocialUtils.player.binDataRaw.Set(Key + movie.id, 1);
}
