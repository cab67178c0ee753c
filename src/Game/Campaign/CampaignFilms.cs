using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Films;
using VL2.Managers;

namespace VL2.Campaign;

/// <summary>The films of a campaign: one is shown before the first look at its land, and one after its last victory. From then on they can be seen again.</summary>
public sealed class CampaignFilms(Pictures pictures, CampaignMapInfo campaign)
{
    /// <summary>Those that wouldn't tell more than the player knows.</summary>
    private IEnumerable<MovieInfo> open => new[] { campaign.movieOnStart, SeenVictories.Get(campaign, campaign.maps.Length - 1) == AIComplexity.Any ? null : campaign.movieOnEnd }.OfType<MovieInfo>();

    public bool hasAny => open.Any();

    private MovieInfo? next => new CampaignSeason(campaign).isOpen ? open.FirstOrDefault(SeenFilms.IsNew) : null;

    /// <summary>Has the first set of a film that is new painted beside the game, so that it begins at once.</summary>
    public void Prepare()
    {
        var width = WindowSystem.screen.width;
        if (next?.movie is Film { shots: [var first, ..] }) Task.Run(() => ShotView.Prepare(pictures, first, width));
    }

    /// <summary>Shows a film that is new, if there is one. Answers whether there was.</summary>
    public bool TryShowNew()
    {
        if (next is not { } movie) return false;
        SeenFilms.Add(movie);
        Show([movie]);
        return true;
    }

    /// <summary>One after the other.</summary>
    public void ShowAll() => Show([.. open]);

    /// <summary>For whoever has other things to look at.</summary>
    public void SkipAll()
    {
        foreach (var movie in new[] { campaign.movieOnStart, campaign.movieOnEnd }.OfType<MovieInfo>()) SeenFilms.Add(movie);
    }

    private void Show(MovieInfo[] movies)
    {
        if (movies is [{ movie: Film film }, .. var rest])
            WindowSystem.Show<FullscreenVideoScreen>(screen => screen.OnParametersPass(pictures, film, () => Show(rest)));
    }
}
