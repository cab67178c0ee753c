using KX;
using VoronoiNS;

namespace VL2.Database;

/// <summary>
/// Divides the land of a campaign among its maps: each point belongs to the nearest map. Winning a map usually opens all maps whose lands touch its
/// own.
/// </summary>
public sealed class CampaignTerritories
{
    /// <summary>The whole land. Its middle is [0, 0], and y grows upwards.</summary>
    public static readonly Rect land = new(-900, -500, 1800, 1000);

    private readonly CampaignMap[] maps;
    private readonly HiddenMap[] events;
    private readonly int[][] neighbours;

    public CampaignTerritories(CampaignMapInfo campaign)
    {
        (maps, events) = (campaign.maps, campaign.events);
        var generator = new VoronoiGenerator([.. maps.Select(map => map.position)], [.. maps.Select((_, index) => (uint)index)], land);
        diagram = VoronoiDiagram.CreateDiagramFromVoronoiOutput(generator, use2DCoordsNot3D: true);
        neighbours = [.. maps.Select((_, index) => FindNeighbours(generator, campaign, index))];
    }

    /// <summary>The colour of a cell is the index of its map.</summary>
    public VoronoiDiagram diagram { get; }

    /// <summary>The index of the map in whose land a place lies.</summary>
    public int FindOwner(Vector2 place)
    {
        var nearest = 0;
        for (var i = 1; i < maps.Length; i++)
            if ((maps[i].position - place).sqrMagnitude < (maps[nearest].position - place).sqrMagnitude) nearest = i;
        return nearest;
    }

    /// <summary>The indexes of the maps to which ways lead from a map.</summary>
    public IReadOnlyList<int> GetNeighbours(int index) => neighbours[index];

    /// <summary>
    /// Whether a map is open. The first map always is. Other maps open through an event, or when a neighbouring map is won and no event closes the
    /// way.
    /// </summary>
    /// <param name="isCompleted">Returns whether the map with this index is won.</param>
    public bool IsOpened(int index, Func<int, bool> isCompleted)
        => index == 0 || isCompleted(index) || Array.Exists(events, opening => opening.index == index && opening.IsActive(isCompleted))
            || neighbours[index].Any(other => isCompleted(other) && FindBlockFrom(other, isCompleted) < 0);

    /// <summary>The index of the hidden map that has to be won to open the way to this map; -1 if there is none.</summary>
    public int FindBlockingMap(int index, Func<int, bool> isCompleted)
        => IsOpened(index, isCompleted) ? -1
        : neighbours[index].Where(isCompleted).Select(other => FindBlockFrom(other, isCompleted)).Append(-1).First();

    /// <summary>Whether an event keeps other maps closed until this map is won.</summary>
    public bool IsBlocking(int index)
        => Array.Exists(events, opening => opening.index == index && (opening.blockNeighbours || opening.blockAllNodes));

    private int FindBlockFrom(int from, Func<int, bool> isCompleted)
        => Array.Find(events, opening => opening.Blocks(from) && opening.IsActive(isCompleted)) is { index: > 0 and var index } ? index : -1;

    private static int[] FindNeighbours(VoronoiGenerator generator, CampaignMapInfo campaign, int index)
        => [.. generator.edges.Select(edge => FindOther(edge, index)).Where(other => other >= 0 && !IsIgnored(campaign, index, other)).Order()];

    /// <summary>The index of the map on the other side of an edge; -1 if the edge doesn't belong to this map.</summary>
    private static int FindOther(VoronoiEdge edge, int index)
        => edge.left.color == index ? (int)edge.right.color : edge.right.color == index ? (int)edge.left.color : -1;

    private static bool IsIgnored(CampaignMapInfo campaign, int index, int other)
        => campaign.maps[index].isHidden || campaign.maps[other].isHidden
            || Array.Exists(campaign.ignoreNeighbours,
                border => (border.index, border.neighbour) == (index, other) || (border.index, border.neighbour) == (other, index));
}
