using KX;
using KX.Content;
using VL2.Managers;

namespace VL2.Database;

/// <summary>
/// A place in a campaign's land where somebody makes trouble again and again. It lies in the land of the nearest map, and can be reached as soon as
/// that is won.
/// </summary>
public struct SkirmishPlace
{
    /// <summary>The number by which servers and profiles know the place. No map has the same.</summary>
    public int number;
    public LocalizationKey title;
    public Vector2 position;

    /// <summary>Who makes trouble there. Each victory leads to the next row, and the last one stays.</summary>
    public SkirmishRow[] rows;
}

/// <summary>Who can make trouble at a <see cref="SkirmishPlace"/>, and on which maps they fight.</summary>
public struct SkirmishRow
{
    public AIComplexity complexity;
    public MapHeader[] maps;
    public HeroInfo[] heroes;
}
