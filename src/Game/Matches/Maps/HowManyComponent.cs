using Stage.Texts;
using Stage.Windows.Components;
using VL2.Database;

namespace VL2.Matches;

/// <summary>A filter for lists of maps by the number of players.</summary>
internal sealed class HowManyComponent : VariantsComponent
{
    private const float Width = 230;

    private int[] counts = [];

    public HowManyComponent()
    {
        repeatAfterBorder = true;
        box.width = Width;
    }

    /// <summary>The number of players for whom maps are shown; 0 for all.</summary>
    public int count => counts.ElementAtOrDefault(currentIndex - 1);

    /// <summary>
    /// Returns the maps that fit the filter, and offers only numbers for which there are maps. The player's choice stays if it is still offered.
    /// </summary>
    public MapHeader[] Filter(MapHeader[] maps)
    {
        var before = count;
        counts = [.. maps.Select(map => map.players!.Length).Distinct().Order()];
        SetItems(() => [Localization.Get("Map|All"), .. counts.Select(count => Localization.Get("Map|Players", count))]);
        SetSilently(1 + Array.IndexOf(counts, before));
        return count == 0 ? maps : Array.FindAll(maps, map => map.players!.Length == count);
    }
}
