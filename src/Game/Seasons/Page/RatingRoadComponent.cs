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
        road.SetInfo(
        [
            .. manager.steps.Select((step,
                index) =>
                new RoadComponent.Step(step.rating, new RoadComponent.Reward(manager.GetReward(index), manager.IsTaken(index), SeasonRoads.TakeAll))
            {
                sign = step.leagueIndex > 0 ? LeagueInfo.Get(step.leagueIndex)?.iconResource ?? default : default,
            }),
        ], SocialUtils.player.season.bestRating);
    }
}
