using System.Numerics;
using VL2.Database;
using VL2.Managers;

namespace Tools.League;

/// <summary>Two strengths to compare, and the range in which the first one's share of victories should lie.</summary>
/// <param name="first">Null for a simulated beginner, who plays alone against opponents of the other strength.</param>
internal sealed record Pairing(AIComplexity? first, AIComplexity second, double least, double most)
{
    public static readonly Pairing[] all =
    [
        new(AIComplexity.Normal, AIComplexity.Easy, 0.65, 1),
        new(AIComplexity.Hard, AIComplexity.Normal, 0.65, 1),
        new(AIComplexity.Expert, AIComplexity.Hard, 0.65, 1),
        new(AIComplexity.Expert, AIComplexity.Easy, 0.9, 1),
        new(null, AIComplexity.Easy, 0.6, 1),
        new(null, AIComplexity.Normal, 0.35, 0.65),
        new(null, AIComplexity.Hard, 0, 0.25),
    ];

    public string name => $"{first?.ToString() ?? "Beginner"}:{second}";

    /// <summary>
    /// Chooses which strength plays at each place of the map. Each strength gets about half of the places, but a simulated beginner only one.
    /// <paramref name="match"/> selects one of the possible seatings.
    /// </summary>
    public IEnumerable<AIComplexity?> Seat(PlayerData[] places, int match)
    {
        var ways = Enumerable.Range(1, (1 << places.Length) - 2)
            .Where(way => IsFair(BitOperations.PopCount((uint)way), places.Length)
                && (first != null || !places[BitOperations.TrailingZeroCount(way)].botOnly)).ToList();
        var way = ways[match % ways.Count];
        return Enumerable.Range(0, places.Length).Select(place => (way >> place & 1) == 1 ? first : second);
    }

    private bool IsFair(int taken, int places) => first == null ? taken == 1 : int.Abs(places - 2 * taken) <= 1;
}
