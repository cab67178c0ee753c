using Stage.Texts;
using Stage.Windows.Components;
using VL2.Database;

namespace VL2.Matches;

/// <summary>A filter for lists of maps by the number of players.</summary>
internal sealed class PlayerCountFilterComponent : VariantsComponent
{
    private const float Width = 230;

    private int[] counts = [];

    public PlayerCountFilterComponent()
    {
        repeatAfterBorder = true;
        box.width = Width;
    }

    /// <summary>The number of players of the maps to show; 0 for all maps.</summary>
    public int count => counts.ElementAtOrDefault(currentIndex - 1);

    /// <summary>Returns the maps with the chosen number of players. Also updates the choices, so that there are maps for each of them.</summary>
    public MapHeader[] Filter(MapHeader[] maps)
    {
        var before = count;
        counts = [.. maps.Select(map => map.players!.Length).Distinct().Order()];
        SetItems(() => [Localization.Get("Map|All"), .. counts.Select(count => Localization.Get("Map|Players", count))]);
        SetWithoutNotify(1 + Array.IndexOf(counts, before));
        return count == 0 ? maps : Array.FindAll(maps, map => map.players!.Length == count);
    }
}
