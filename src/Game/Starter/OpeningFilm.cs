using Stage.Drawing;
using VL2.Films;
using VL2.Links;
using VL2.Tutorials;

namespace VL2.Starter;

/// <summary>
/// Opens the game with the film of its first land, if the record of the first start says so. Players see it once. Those who have followed a link want
/// to meet their friends first, and see the film when they come to the land.
/// </summary>
public static class OpeningFilm
{
    /// <param name="goOn"><inheritdoc cref="FilmPlayer.ShowNew" path="/param[@name='goOn']"/></param>
    public static void ShowNew(Pictures pictures, Action goOn)
    {
        var isWanted = FirstStartManager.CanPlayStartMovie() && !DeepLinkManager.isWaiting;
        FilmPlayer.ShowNew(pictures, isWanted ? FirstStartManager.FindFirstMap()?.campaign.movieOnStart : null, goOn);
    }
}
