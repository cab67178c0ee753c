/*
 * Measures how hard campaign maps are by simulating battles, and prints a table of win rates and
 * battle lengths. Run loads the database, has Parse turn the arguments into options, and then
 * either hands over to HeroLevelImpact or DifficultySteps, or plays map after map itself. In that
 * last case Play writes a row for a map, Print writes and judges each cell, and one cell out of
 * range is enough for exit code 1.
 */
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Managers;

namespace Tools.Campaign;

internal sealed class CampaignCommand : ICommand
{
    /// <summary>
    /// Shares of battles won, with both ends allowed. Of 50 battles among equals, 20 to 40 must be
    /// won; of 10 battles as a beginner, at least 9.
    /// </summary>
    private const double MinWon = 0.4, MaxWon = 0.8, MinWonPlainly = 0.9;

    public string name => "campaign";

    public string usage => """
        [--maps valley/goose-green,north/frost-fair] [--matches 50] [--plain 10] [--cores 8]
            measures how hard each map of the campaign is. For each difficulty, prints how often a computer player of this difficulty wins in the
            player's place, and how many minutes a battle takes. "Newcomer" and "Tutorial" are simulated beginners at the lowest difficulty: the first
            only sends soldiers, and the second also builds what the map's tutorial shows. "!" marks what is too hard or too easy
            --matches: battles at each difficulty; --plain: battles of each beginner; --cores: how many battles run at the same time
          campaign --grown 20 [--maps ...] [--cores 8]
            measures how much the level of the player's hero matters. Prints how often players win whose hero is up to 15 levels behind the
            opponents, or 5 levels ahead. "Later" estimates how often players win after 5 more levels, if they have won only 3 of 10 battles before.
            All battles are at the difficulty "Hard"
            --grown: battles on each map for each difference in levels
          campaign --steps 20 [--skill Normal] [--hero 4] [--cards 1] [--maps ...] [--cores 8]
            measures how much harder each difficulty is for the same player. Prints how often they win, how many minutes a battle takes, and how many
            soldiers they lose. The last line has the averages
            --steps: battles on each map at each difficulty; --skill: the difficulty of the computer player in the player's place; --hero, --cards:
            the levels of the player's hero and cards
        """;

    public int Run(string[] arguments)
    {
        // Must come before Parse, because new options already read the campaign's maps from the
        // database.
        DatabaseManager.LoadIfNeeded();
        var options = Parse(arguments);
        // Comes before the check of steps, so "--grown" wins if both are given.
        if (options.grown > 0) return new HeroLevelImpact(options).Play() ? 0 : 1;
        if (options.steps > 0)
        {
            new DifficultySteps(options).Play();
            return 0;
        }
        // Each column is 13 wide, to match the 7 + 1 + 5 characters that Print writes.
        Console.WriteLine(
            $"{"Map",-28}{string.Concat(MapPointsModule.complexityTypes.Select(difficulty => $"{difficulty,13}"))}{"Newcomer",13}{"Tutorial",13}");
        // ToList plays all maps before anything is judged. Without it, TrueForAll would stop at
        // the first unfair map and the rest of the table would be missing.
        return options.maps.Select(map => Play(options, map)).ToList().TrueForAll(isFair => isFair) ? 0 : 1;
    }

    private static bool Play(CampaignOptions options, MapHeader map)
    {
        Console.Write($"{Options.GetName(map),-28}");
        var isFair = true;
        // "&=" calls Print even if isFair is already false, so that the row is always completed;
        // "&&" would skip the remaining battles.
        foreach (var difficulty in MapPointsModule.complexityTypes) isFair &= Print(options.PlayAmongEquals(map, difficulty), MinWon, MaxWon);
        isFair &= Print(options.PlayPlainly(map), MinWonPlainly, 1);
        // Maps without a tutorial leave this cell empty. It is the last column, so nothing shifts.
        if (map.tutorial) isFair &= Print(options.PlayTaught(map), MinWonPlainly, 1);
        Console.WriteLine();
        return isFair;
    }

    private static bool Print(CampaignOutcome outcome, double least, double most)
    {
        // Judges the exact share, not the rounded one on the screen: 201 of 250 won is 0.804,
        // which appears as 80% but is still marked if the limit is 0.8.
        var isFair = outcome.won >= least && outcome.won <= most;
        Console.Write($"{outcome.won,7:P0}{(isFair ? ' ' : '!')}{outcome.length.TotalMinutes,5:0.0}");
        return isFair;
    }

    private static CampaignOptions Parse(string[] arguments)
    {
        var options = new CampaignOptions();
        foreach (var (option, value) in Options.Read(arguments))
        {
            // Each option replaces the record with a changed copy, so what isn't mentioned keeps
            // its default. A "--skill" that can't be parsed, or is "Any", fails the guard and ends
            // in the last case as a usage error.
            options = option switch
            {
                "--maps" => options with { maps = [.. value.Split(',').Select(Options.FindMap)] },
                "--matches" => options with { matches = Options.ReadCount(option, value) },
                "--plain" => options with { plain = Options.ReadCount(option, value) },
                "--grown" => options with { grown = Options.ReadCount(option, value) },
                "--steps" => options with { steps = Options.ReadCount(option, value) },
                "--skill" when Enum.TryParse<AIComplexity>(value, out var skill) && skill != AIComplexity.Any => options with { skill = skill },
                "--hero" => options with { levels = options.levels with { heroLevel = Options.ReadCount(option, value) } },
                "--cards" => options with { levels = options.levels with { cardLevel = Options.ReadCount(option, value) } },
                "--cores" => options with { cores = Options.ReadCount(option, value) },
                _ => throw new UsageException($"\"{option} {value}\" isn't a valid option"),
            };
        }
        return options;
    }
}
