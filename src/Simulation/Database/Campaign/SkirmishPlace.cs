using KX;
using KX.Content;
using VL2.Managers;

namespace VL2.Database;

/// <summary>
/// A place in a campaign's land where the player can fight troublemakers again and again. It belongs to the nearest map, and opens as soon as that
/// map is won.
/// </summary>
public struct SkirmishPlace
{
    /// <summary>The id by which servers and profiles know the place. No other place or map has the same.</summary>
    public int number;
    public LocalizationKey title;
    public Vector2 position;

    /// <summary>The opponents. Each victory leads to the next row, and the last row repeats.</summary>
    public SkirmishRow[] rows;
}

/// <summary>The possible opponents at a <see cref="SkirmishPlace"/>, and the maps on which they fight.</summary>
public struct SkirmishRow
{
    public AIComplexity complexity;
    public MapHeader[] maps;
    public HeroInfo[] heroes;
}
