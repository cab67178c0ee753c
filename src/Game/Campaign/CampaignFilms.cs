using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Films;
using VL2.Managers;

namespace VL2.Campaign;

/// <summary>
/// The films of a campaign: one is shown before the first look at its land, and one after its last victory. Some of its maps have their own.
/// </summary>
public sealed class CampaignFilms(Pictures pictures, CampaignMapInfo campaign)
{
    /// <summary>The films that wouldn't tell more than the player knows.</summary>
    private IEnumerable<MovieInfo> open
    {
        get
        {
            if (campaign.movieOnStart is { } first) yield return first;
            var isWon = SeenVictories.Get(campaign, campaign.lastIndex) != AIComplexity.Any;
            if (isWon && campaign.movieOnEnd is { } last) yield return last;
        }
    }

    private MovieInfo? next => new CampaignSeason(campaign).isOpen ? open.FirstOrDefault(SeenFilms.IsNew) : null;

    /// <summary>All films of a campaign, in the order in which they tell their story.</summary>
    public static IEnumerable<MovieInfo> GetAll(CampaignMapInfo campaign)
    {
        var ofMaps = campaign.maps.SelectMany(map => new[] { map.mapInfo!.movieOnStart, map.mapInfo.movieOnEnd });
        return ofMaps.Prepend(campaign.movieOnStart).Append(campaign.movieOnEnd).OfType<MovieInfo>().Where(movie => movie.movie is Film);
    }

    /// <summary>Whether the player can see a film whenever they like: they have seen it, or won the map to which it belongs.</summary>
    public static bool IsOpen(CampaignMapInfo campaign, MovieInfo movie)
    {
        var index = movie == campaign.movieOnStart ? 0 : movie == campaign.movieOnEnd ? campaign.lastIndex
            : Array.FindIndex(campaign.maps, map => map.mapInfo!.movieOnStart == movie || map.mapInfo.movieOnEnd == movie);
        return SeenFilms.Has(movie) || (index >= 0 && CampaignManager.GetMaxCompletedComplexity(campaign, index) != AIComplexity.Any);
    }

    /// <summary>Has the first set of a film that is new painted beside the game, so that it begins at once.</summary>
    public void Prepare()
    {
        var width = WindowSystem.screen.width;
        if (next?.movie is Film { shots: [var first, ..] }) ShotView.Prepare(pictures, first, width);
    }

    /// <summary>Shows a film that is new, if there is one, and answers whether there was.</summary>
    public bool TryShowNew()
    {
        if (next is not { } movie) return false;
        SeenFilms.Add(movie);
        Cinema.Show(pictures, movie);
        return true;
    }

    /// <summary>Marks the campaign's own films as seen, for whoever has other things to look at.</summary>
    public void SkipAll()
    {
        foreach (var movie in new[] { campaign.movieOnStart, campaign.movieOnEnd }.OfType<MovieInfo>()) SeenFilms.Add(movie);
    }
}
