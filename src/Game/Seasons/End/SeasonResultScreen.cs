using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Leaderboards;
using VL2.Profiles;
using VL2.Seasons.Rankings;
using VL2.UI;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.Seasons;

/// <summary>The final ranking of a season, with the three best players on a podium.</summary>
public sealed class SeasonResultScreen : Container
{
    /// <summary>The name that servers already have in their statistics.</summary>
    protected override string analyticsName => "SeasonPlacesScreen";

    private const float MinColumnWidth = 500;

    private readonly PlayerVillage village = new();
    private readonly LeaderboardPodiumComponent podium = new();
    private int season;

    public void OnParametersPass(int season) => this.season = season;

    public override void OnInit()
    {
        base.OnInit();
        village.SetOwner();
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        var ranking = new SeasonLeaderboardComponent(SeasonLeaderboard.OfAll(season));
        ranking.Changed += leaderboard => podium.SetInfo([.. leaderboard.rows.OfType<LeaderboardPlayer>().Take(3)], SeasonInfo.Get(season).color);
        ui.Page("SeasonEnd|Places", ui.Columns(MinColumnWidth, podium.MinHeight(LeaderboardPodiumComponent.MinHeight), ranking).Grow())
            .Land(village).Back(new BackButtonComponent());
    }

    /// <summary>Hides the three best players in a narrow window, where they would push the ranking down.</summary>
    protected override void ArrangeParts()
    {
        podium.active = size.x >= 2 * MinColumnWidth + Theme.gap + 2 * Theme.screenMargin;
        base.ArrangeParts();
    }
}
