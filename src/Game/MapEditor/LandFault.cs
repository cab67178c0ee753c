using KX;
using KX.Content;
using VL2.Database;

namespace VL2.MapEditor;

/// <summary>What keeps people from playing on a land as it is, in their own words.</summary>
/// <param name="place">Where it is seen, if anywhere.</param>
/// <param name="isGrave">Nobody can play there at all.</param>
public sealed record LandFault(LocalizationKey text, Vector2? place, bool isGrave)
{
    /// <summary>What a map needs that can't be played yet.</summary>
    public static LocalizationKey Describe(MapHeader map) => Find(MapState.Of(map))?.text ?? "Editor|Unfinished";

    /// <summary>The worst one, if there is any.</summary>
    public static LandFault? Find(MapState state)
    {
        if (state.isRefused) return new("Editor|NotKept", null, isGrave: true);
        var points = state.map.pointsOnMap;
        var players = points.Select(point => point.startOwner).Where(owner => owner != null).Distinct().Count();
        if (players < 2) return new("Editor|Alone", null, isGrave: true);
        if (!state.hasRoads) return null; // they are still being found
        var roads = points.Select((_, i) => state.map.routes.usual.Count(road => road.pointFromId == i || road.pointToId == i)).ToArray();
        var lonely = Array.IndexOf(roads, roads.Min());
        return roads[lonely] < points.Count - 1 ? new("Editor|Lonely", points[lonely].position, isGrave: false) : null;
    }
}
