using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Films;

/// <summary>Shows films in full screen, for example before the first battle on a map or before an offer.</summary>
public static class FilmPlayer
{
    /// <param name="onClose">Called once when the film has ended or was skipped.</param>
    public static void Show(Pictures pictures, MovieInfo movie, Action? onClose = null)
        => WindowSystem.Show<FullscreenVideoScreen>(screen => screen.OnParametersPass(pictures, (Film)movie.movie!, onClose));

    /// <param name="goOn">Called when the film has ended or was skipped, or immediately if no film is shown.</param>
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

/// <summary>Remembers which films the player has seen, because each film starts automatically only once.</summary>
internal static class SeenFilms
{
    private const string Key = "Films.Seen.";

    public static bool Has(MovieInfo movie) => SocialUtils.player.binDataRaw.Get(Key + movie.id) != 0;

    /// <summary>Whether the film starts automatically, and the player hasn't seen it yet.</summary>
    public static bool IsNew(MovieInfo movie) => movie.playAuto && !Has(movie);

    public static void Add(MovieInfo movie) => SocialUtils.player.binDataRaw.Set(Key + movie.id, 1);
}
