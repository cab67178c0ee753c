using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Films;
using VL2.Managers;

namespace VL2.Campaign;

/// <summary>The films of a campaign: one at its beginning, one at its end, and those of its maps.</summary>
public sealed class CampaignFilms(Pictures pictures, CampaignMapInfo campaign)
{
    /// <summary>
    /// The campaign's own films that the player may see. The one for the end is included once the campaign's land has shown the victory on the last
    /// map.
    /// </summary>
    private IEnumerable<MovieInfo> open
    {
        get
        {
            if (campaign.movieOnStart is { } first) yield return first;
            var isWon = SeenVictories.Get(campaign, campaign.lastIndex) != AIComplexity.Any;
            if (isWon && campaign.movieOnEnd is { } last) yield return last;
        }
    }

    private MovieInfo? next => new CampaignRewards(campaign).isOpen ? open.FirstOrDefault(SeenFilms.IsNew) : null;

    /// <summary>Returns all films of a campaign in the order of the story.</summary>
    public static IEnumerable<MovieInfo> GetAll(CampaignMapInfo campaign)
    {
        var ofMaps = campaign.maps.SelectMany(map => new[] { map.mapInfo!.movieOnStart, map.mapInfo.movieOnEnd });
        return ofMaps.Prepend(campaign.movieOnStart).Append(campaign.movieOnEnd).OfType<MovieInfo>().Where(movie => movie.movie is Film);
    }

    /// <summary>Whether the player can watch a film at any time, because they have seen it or won the map to which it belongs.</summary>
    public static bool IsOpen(CampaignMapInfo campaign, MovieInfo movie)
    {
        var index = movie == campaign.movieOnStart ? 0 : movie == campaign.movieOnEnd ? campaign.lastIndex
            : Array.FindIndex(campaign.maps, map => map.mapInfo!.movieOnStart == movie || map.mapInfo.movieOnEnd == movie);
        return SeenFilms.Has(movie) || (index >= 0 && CampaignManager.GetMaxCompletedComplexity(campaign, index) != AIComplexity.Any);
    }

    /// <summary>Paints the first scene of the next new film on another thread, so that it starts without delay.</summary>
    public void Prepare()
    {
        var width = WindowSystem.screen.width;
        if (next?.movie is Film { shots: [var first, ..] }) ShotView.Prepare(pictures, first, width);
    }

    /// <summary>Shows the next new film if there is one. Returns whether a film was shown.</summary>
    public bool TryShowNew()
    {
        if (next is not { } movie) return false;
        SeenFilms.Add(movie);
        FilmPlayer.Show(pictures, movie);
        return true;
    }

    /// <summary>Marks the campaign's own films as seen, so that they don't interrupt tests and gallery scenes.</summary>
    public void SkipAll()
    {
        foreach (var movie in new[] { campaign.movieOnStart, campaign.movieOnEnd }.OfType<MovieInfo>()) SeenFilms.Add(movie);
    }
}
