/*
 * Plays each map at every difficulty with an unchanged player, and prints a row per map and a
 * final row of averages. The private Play gets a map's outcomes from the options, prints them at
 * once and returns them for the averages.
 */
using VL2.Database;
using VL2.Database.Map;

namespace Tools.Campaign;

/// <summary>Measures how much harder each difficulty is for the same player, whose skill and levels stay the same.</summary>
internal sealed class DifficultySteps(CampaignOptions options)
{
    public void Play()
    {
        var difficulties = MapPointsModule.complexityTypes.Select(difficulty => $"{difficulty,19}");
        Console.WriteLine($"{"Won, minutes, lost soldiers",-28}{string.Concat(difficulties)}");
        var all = options.maps.Select(Play).ToList();
        // Averages by column: place is the index of a difficulty, which is the same in each row
        // because all rows are built from complexityTypes.
        Print($"Average of {all.Count} maps", [.. MapPointsModule.complexityTypes.Select((_, place) => Average([.. all.Select(row => row[place])]))]);
    }

    private CampaignOutcome[] Play(MapHeader map)
    {
        var outcomes = Array.ConvertAll(MapPointsModule.complexityTypes, difficulty => options.PlayStep(map, difficulty));
        Print(Options.GetName(map), outcomes);
        return outcomes;
    }

    /// <summary>
    /// The widths 8 + 5 + 6 add up to the 19 of the headings.
    /// </summary>
    private static void Print(string name, CampaignOutcome[] outcomes)
        => Console.WriteLine($"{name,-28}{string.Concat(outcomes.Select(one => $"{one.won,8:P0}{one.length.TotalMinutes,5:0.0}{one.lost,6:0}"))}");

    /// <summary>
    /// Goes through minutes because LINQ can't average a TimeSpan.
    /// </summary>
    private static CampaignOutcome Average(CampaignOutcome[] outcomes) => new(
        outcomes.Average(one => one.won), TimeSpan.FromMinutes(outcomes.Average(one => one.length.TotalMinutes)), outcomes.Average(one => one.lost));
}
