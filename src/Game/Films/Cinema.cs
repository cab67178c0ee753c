using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Films;

/// <summary>
/// Shows films on the whole screen: those of maps before the player's first battle there and after their first victory, those of offers before what
/// the offer brings.
/// </summary>
public static class Cinema
{
    /// <param name="onClose">Called once when the film is over, however it has ended.</param>
    public static void Show(Pictures pictures, MovieInfo movie, Action? onClose = null)
        => WindowSystem.Show<FullscreenVideoScreen>(screen => screen.OnParametersPass(pictures, (Film)movie.movie!, onClose));

    /// <param name="goOn">Called when the film is over, or at once where there is nothing new to see.</param>
    public static void ShowNew(Pictures pictures, MovieInfo? movie, Action goOn)
    {
        if (movie is { movie: Film } && SeenFilms.IsNew(movie))
        {
            SeenFilms.Add(movie);
            Show(pictures, movie, goOn);
        }
        else goOn();
    }
}

/// <summary>Remembers which films the player has seen, since each begins by itself only once.</summary>
internal static class SeenFilms
{
    private const string Key = "Films.Seen.";

    public static bool Has(MovieInfo movie) => SocialUtils.player.binDataRaw.Get(Key + movie.id) != 0;

    /// <summary>Whether a film begins by itself.</summary>
    public static bool IsNew(MovieInfo movie) => movie.playAuto && !Has(movie);

    public static void Add(MovieInfo movie) => SocialUtils.player.binDataRaw.Set(Key + movie.id, 1);
}
