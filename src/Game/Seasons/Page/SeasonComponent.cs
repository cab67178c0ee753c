using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.UI.Components;
using static VL2.Profiles.CallbackEventType;

namespace VL2.Seasons;

/// <summary>The page of the season, with the player's league, the next reward and both roads.</summary>
public sealed class SeasonComponent : WindowComponent
{
    private readonly LoadingComponent loading;
    private readonly SeasonOverviewComponent overview = new();
    private readonly RatingRoadComponent rating = new();
    private readonly PassRoadComponent pass = new();

    public SeasonComponent()
    {
        var page = new Group { layout = LineLayout.Column(12) };
        foreach (var part in (WindowObject[])[overview, rating, pass]) page.Add(part);
        loading = Add(new LoadingComponent(page));
        this.Follow(Refresh, ChallengesChanged, LeagueChanged, ShopChanged, FreeUsesChanged);
    }

    /// <summary>Updates the page when it is opened, and loads the roads if they aren't known yet.</summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        Refresh();
        if (!SeasonRoads.isKnown) loading.Load(SeasonRoads.RequestData);
    }

    private void Refresh()
    {
        if (!isActiveInTree) return; // changes are shown, with animations, when the page is opened
        if (SeasonRoads.isKnown) loading.SetFilled();
        var season = SeasonInfo.Get(SocialUtils.player.challenges.GetBattlePass()?.seasonId ?? 0);
        overview.UpdateInfo(season);
        rating.color = pass.color = season.color;
        rating.active = SocialUtils.player.knowsRating; // players who don't know ratings yet see only the road of the pass
        rating.UpdateInfo();
        pass.UpdateInfo(hasRules: !overview.showsRules);
    }
}
