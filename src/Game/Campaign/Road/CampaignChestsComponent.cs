using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Campaign;

/// <summary>How many stars of a campaign the player has. It leads to the chests that they open, and says how many of them wait.</summary>
internal sealed class CampaignChestsComponent : ButtonComponent
{
    private readonly CampaignMapInfo campaign;

    public CampaignChestsComponent(CampaignMapInfo campaign)
    {
        this.campaign = campaign;
        SetIcon("icon/star");
        SetCallback(() => WindowSystem.Show<CommonTrophyRoadScreen>(screen => screen.OnParametersPass("Campaign|Road", GetRoad)));
        this.Follow(Refresh, CallbackEventType.BinDataChanged);
    }

    private void Refresh()
    {
        var season = new CampaignSeason(campaign);
        SetValue($"{season.stars}/{season.mostStars}");
        SetCount(season.readyChests);
    }

    private CommonTrophyRoadScreen.Road GetRoad()
    {
        var season = new CampaignSeason(campaign);
        return new(season.stars, season.mostStars,
        [
            .. from chest in season.chests
               select new RoadComponent.Step(chest.stars, new RoadComponent.Reward(chest.cargo, season.IsTaken(chest), source => season.Take(chest, source))),
        ]);
    }
}
