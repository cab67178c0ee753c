using VL2.Database;
using VL2.Managers;

namespace VL2.Campaign;

/// <summary>The map with which the player's campaign goes on.</summary>
public sealed record NextMap(CampaignMapInfo campaign, int index)
{
    public MapHeader map => campaign.maps[index].mapInfo!;

    /// <summary>The next map of the land that was looked at last, or else of the first one that has any; null when all is won.</summary>
    public static NextMap? Find() => CampaignManager.GetCampaignMapInfoGroups()
        .OrderBy(campaign => campaign.groupId == CampaignManager.lastLand ? 0 : 1).Select(Find).FirstOrDefault(next => next != null);

    /// <summary>
    /// The next map of a campaign: the first that can be played and isn't won. Nobody is led to hidden places, unless the way goes on only behind
    /// them.
    /// </summary>
    public static NextMap? Find(CampaignMapInfo campaign)
    {
        if (!new CampaignSeason(campaign).isOpen) return null;
        for (var index = 0; index < campaign.maps.Length; index++)
        {
            var isWon = CampaignManager.GetMaxCompletedComplexity(campaign, index) != AIComplexity.Any;
            if (isWon || !CampaignManager.IsOpened(campaign, index)) continue;
            if (!campaign.maps[index].isHidden || campaign.zones.IsInTheWay(index)) return new(campaign, index);
        }
        return null;
    }

    /// <summary>The map where the player has to win to come to one that is still closed: the nearest open one on the way there.</summary>
    public static NextMap? FindWayTo(CampaignMapInfo campaign, int closed)
    {
        var block = campaign.zones.FindBlock(closed, index => CampaignManager.GetMaxCompletedComplexity(campaign, index) != AIComplexity.Any);
        if (block >= 0) return new(campaign, block);
        var asked = new Queue<int>([closed]);
        var seen = new HashSet<int> { closed };
        while (asked.TryDequeue(out var index))
        {
            if (CampaignManager.IsOpened(campaign, index)) return new(campaign, index);
            foreach (var neighbour in campaign.zones.GetNeighbours(index).Where(seen.Add)) asked.Enqueue(neighbour);
        }
        return null;
    }
}
