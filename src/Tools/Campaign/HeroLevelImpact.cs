using VL2.Database;
using VL2.Managers;

namespace Tools.Campaign;

/// <summary>Measures how much the level of the player's hero matters, by playing the same battles with heroes of different levels.</summary>
internal sealed class HeroLevelImpact(CampaignOptions options)
{
    private const double Lost = 0.3, MinWonLater = 0.6;
    private const AIComplexity Difficulty = AIComplexity.Hard;

    /// <summary>How many levels the player's hero is ahead of the opponents, in steps of five.</summary>
    private static readonly int[] levels = [-15, -10, -5, 0, 5];

    /// <returns>Whether people who have lost 7 of 10 battles on a map win 6 of 10 there with five more levels.</returns>
    public bool Play()
    {
        Console.WriteLine($"{"Levels ahead",-28}{string.Concat(levels.Select(ahead => $"{ahead,7}"))}{"Later",8}");
        var later = options.maps.Select(Play).OfType<double>().ToList();
        if (later.Count == 0) return true;
        Console.WriteLine($"{$"Average of {later.Count} maps",-28}{later.Average(),43:P0}");
        return later.Average() >= MinWonLater;
    }

    private double? Play(MapHeader map)
    {
        double[] won = [.. levels.Select(ahead => options.PlayGrown(map, Difficulty, ahead).won)];
        var later = FindLater(won);
        Console.WriteLine($"{Options.GetName(map),-28}{string.Concat(won.Select(part => $"{part,7:P0}"))}{later,8:P0}");
        return later;
    }

    /// <summary>
    /// Estimates the share of battles that players win after gaining five levels, if their share was <see cref="Lost"/> before. Null if the
    /// measurements don't allow an estimate.
    /// </summary>
    private static double? FindLater(double[] won)
    {
        for (var i = 0; i < won.Length - 2; i++)
        {
            if (won[i] > Lost || won[i + 1] <= Lost) continue;
            var part = (Lost - won[i]) / (won[i + 1] - won[i]);
            return double.Lerp(won[i + 1], won[i + 2], part);
        }
        return null;
    }
}
