using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Features;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Seasons;

/// <summary>The road on which the best rating of the season leads from league to league.</summary>
internal sealed class RatingRoadComponent : SeasonRoadComponent
{
    public RatingRoadComponent() : base("icon/cup", "Season|RatingRoad")
    {
        var leagues = new FeatureButtonComponent(FeatureId.HeroLeagues);
        leagues.SetText("Feature|HeroLeagues");
        leagues.SetCallback(() => HomeScreen.current?.Open(FeatureId.HeroLeagues));
        AddButton(leagues);
    }

    public void UpdateInfo()
    {
        var manager = TrophyRoadManager.instance;
        road.SetInfo([.. manager.steps.Select((step, index) => Show(step, manager.GetReward(index), manager.IsTaken(index)))],
            SocialUtils.player.season.bestRating);
    }

    /// <summary>Where a league begins, its badge tells what it brings.</summary>
    private static RoadComponent.Step Show(TrophyRoadSeasonRewardTO step, CargoTO? reward, bool isTaken)
    {
        var league = step.leagueIndex > 0 ? LeagueInfo.Get(step.leagueIndex) : null;
        return new(step.rating, new RoadComponent.Reward(reward, isTaken, SeasonRoads.TakeAll))
        {
            sign = league?.iconResource ?? default, story = () => Describe(league!),
        };
    }

    private static Group Describe(LeagueInfo league)
    {
        var story = new Group { layout = new LineLayout(true, Theme.smallGap) };
        story.Add(new TextComponent { role = TextRole.Strong }).SetText(league.title);
        story.Add(new LeagueGainsComponent(league, league.leagueIndex - 1));
        return story;
    }
}
