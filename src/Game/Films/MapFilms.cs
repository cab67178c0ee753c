using Stage.Drawing;
using Stage.Windows;
using VL2.Database;

namespace VL2.Films;

/// <summary>The films of single maps: one before the player's first battle there, and one after their first victory.</summary>
public static class MapFilms
{
    /// <param name="goOn">Called at once where there is nothing new to see.</param>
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
