using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Managers;

namespace VL2.Campaign;

/// <summary>A map that the player can win next, or win again at a higher difficulty.</summary>
public sealed record NextMap(CampaignMapInfo campaign, int index)
{
    public MapHeader map => campaign.maps[index].mapInfo!;

    /// <summary>Whether the player has already won the map, and needs another medal of it.</summary>
    public bool isWon => won != AIComplexity.Any;

    /// <summary>
    /// The difficulty at which the battle starts: the last one if the map has it, and the lowest for maps with a tutorial. If the map is already won,
    /// it is the lowest that brings a new medal.
    /// </summary>
    public AIComplexity complexity => isWon ? MapPointsModule.complexityTypes.First(BringsMedal)
        : map.tutorial ? AIComplexity.Easy : IsAvailable(CampaignManager.lastComplexity) ? CampaignManager.lastComplexity
        : MapPointsModule.complexityTypes.First(IsAvailable);

    private AIComplexity won => CampaignManager.GetMaxCompletedComplexity(campaign, index);

    public bool IsAvailable(AIComplexity complexity) => map.campaignAvailableComplexity.HasFlag((AIComplexitySupport)(1 << (int)complexity - 1));

    /// <summary>Returns the next map of the last visited land, or else of the first land that has one; null if there is none.</summary>
    public static NextMap? Find() => CampaignManager.GetCampaignMapInfoGroups()
        .OrderBy(campaign => campaign.groupId == CampaignManager.lastLand ? 0 : 1).Select(Find).FirstOrDefault(next => next != null);

    /// <summary>
    /// Returns the campaign's first map that is open and not won. When all such maps are won, but a later land needs more medals to open, returns the
    /// map with the fewest medals, which can also be a hidden one that has opened. Returns null if nothing is left.
    /// </summary>
    public static NextMap? Find(CampaignMapInfo campaign) => FindNew(campaign)
        ?? (CampaignRewards.FindClosed()?.id > campaign.groupId && CampaignManager.GetCampaignMapInfoGroups().All(land => FindNew(land) == null)
            ? FindMedal(campaign) : null);

    /// <summary>
    /// Returns the campaign's first map that is open and not won; null if there is none. Hidden maps count only if they block the way.
    /// </summary>
    private static NextMap? FindNew(CampaignMapInfo campaign)
    {
        if (!new CampaignRewards(campaign).isOpen) return null;
        foreach (var index in GetOrder(campaign))
        {
            var isWon = CampaignManager.GetMaxCompletedComplexity(campaign, index) != AIComplexity.Any;
            if (isWon || !CampaignManager.IsOpened(campaign, index)) continue;
            if (!campaign.maps[index].isHidden || campaign.territories.IsBlocking(index)) return new(campaign, index);
        }
        return null;
    }

    /// <summary>Returns the campaign's open map with the fewest medals; null if the player has all medals.</summary>
    private static NextMap? FindMedal(CampaignMapInfo campaign)
        => GetOrder(campaign).Where(index => CampaignManager.IsOpened(campaign, index)).Select(index => new NextMap(campaign, index))
            .Where(next => Array.Exists(MapPointsModule.complexityTypes, next.BringsMedal)).MinBy(next => next.won);

    private bool BringsMedal(AIComplexity complexity) => complexity > won && IsAvailable(complexity);

    /// <summary>
    /// Returns the indexes of the campaign's maps in the order in which the game leads there: the lessons, the map with which the campaign itself
    /// begins, and then all others as the campaign lists them.
    /// </summary>
    public static int[] GetOrder(CampaignMapInfo campaign)
    {
        var first = DatabaseManager.GetFilteredFirst<FirstStartInfo>() ?? new();
        return [.. first.tutorialMapIds.Append(first.firstCampaignMissionId).Select(campaign.FindIndex).Where(index => index >= 0)
            .Union(Enumerable.Range(0, campaign.maps.Length))];
    }

    /// <summary>Returns the map that the player can win next on the way to a locked map.</summary>
    public static NextMap? FindNextToward(CampaignMapInfo campaign, int closed)
    {
        var block
            = campaign.territories.FindBlockingMap(closed, index => CampaignManager.GetMaxCompletedComplexity(campaign, index) != AIComplexity.Any);
        if (block >= 0) return new(campaign, block);
        var asked = new Queue<int>([closed]);
        var seen = new HashSet<int> { closed };
        while (asked.TryDequeue(out var index))
        {
            if (CampaignManager.IsOpened(campaign, index)) return new(campaign, index);
            foreach (var neighbour in campaign.territories.GetNeighbours(index).Where(seen.Add)) asked.Enqueue(neighbour);
        }
        return null;
    }
}
