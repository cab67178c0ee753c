using System.Diagnostics;
using KX.Engine;
using Stage.Drawing;
using Stage.Testing;
using Stage.Texts;
using Tools.League;
using VL2.Database;
using VL2.Database.Managers;
using VL2.MapEditor.Generator;
using VL2.Views.Ground;

namespace Tools;

/// <summary>Measures how long it takes to generate random maps, and whether all players on them have equal chances.</summary>
internal sealed class RandomMapsCheckCommand : ICommand
{
    /// <summary>The number of maps generated before the measurement, so that just-in-time compilation affects it less.</summary>
    private const int WarmUpRuns = 5;

    private const double LargestShare = 1.1, LongestSeconds = 1, PartInTime = 0.99;

    public string name => "lands";

    public string usage => """
        [--players 2] [--count 100] [--first 1] [--matches 8] [--pictures FOLDER]
            measures how long it takes to generate random maps, and whether all places on them have equal chances
            --players: from 2 to 4; --count: the number of maps; --first: the seed of the first map, and each further map has the next number;
            --matches: matches between equal computer players on each map; --pictures: also renders the maps into this folder
        """;

    public int Run(string[] arguments)
    {
        var (players, count, first, matches, folder) = (2, 100, 1, 8, "");
        foreach (var (option, value) in Options.Read(arguments))
        {
            var isNumber = int.TryParse(value, out var number) && number >= 0;
            if (option == "--players" && number is >= 2 and <= 4) players = number;
            else if (option == "--count" && number > 0) count = number;
            else if (option == "--first" && isNumber) first = number;
            else if (option == "--matches" && isNumber) matches = number;
            else if (option == "--pictures") folder = value;
            else throw new UsageException($"\"{option} {value}\" isn't a valid option");
        }
        DatabaseManager.LoadIfNeeded();
        var times = new List<double>();
        for (var seed = 0; seed < WarmUpRuns; seed++) MapGenerator.Generate(seed, players);
        var watch = Stopwatch.StartNew();
        var maps = Make(first, count, players, times);
        var inTime = times.Count(seconds => seconds <= LongestSeconds) / (double)count;
        Console.WriteLine($"{count} maps for {players} players: {watch.Elapsed.TotalSeconds / count:0.00} s each. Processor time: "
            + $"{times.Average():0.00} s on average, {times.Max():0.00} s at most, and up to {LongestSeconds} s for {inTime:P1} of the maps");
        if (folder.Length > 0) Draw(maps, first, folder);
        return (matches == 0 || AreFair(maps, matches)) && inTime >= PartInTime ? 0 : 1;
    }

    /// <param name="times">Receives the CPU seconds for each map, so that other programs on the machine don't affect the result.</param>
    public static List<MapHeader> Make(int first, int count, int players, List<double>? times = null)
    {
        var maps = new List<MapHeader>();
        for (var seed = first; seed < first + count; seed++)
        {
            var before = Environment.CpuUsage.TotalTime;
            maps.Add(MapGenerator.Generate(seed, players));
            times?.Add((Environment.CpuUsage.TotalTime - before).TotalSeconds);
        }
        maps.ForEach(DatabaseManager.instance.packs.Remember); // so that matches can load them
        return maps;
    }

    private static bool AreFair(List<MapHeader> maps, int matches)
    {
        var options = new LeagueOptions { maps = maps };
        // different seeds for each map, because the same few seeds could favour some places
        var all = maps.SelectMany((map, i) => Enumerable.Range(i * matches, matches).Select(match => options.MakeEqual(map, match)));
        var results = options.RunAll([.. all], match => match.Play());
        var shares = LeagueResultTable.GetShares(results);
        Console.WriteLine($"How often each place on the map wins (1 is fair): {string.Join(' ', shares.Select(share => share.ToString("0.00")))}; "
            + $"{results.Count(result => result.isUndecided)} undecided, {results.Average(result => result.minutes):0.0} minutes each");
        return shares.Max() <= LargestShare;
    }

    private static void Draw(List<MapHeader> maps, int first, string folder)
    {
        Directory.CreateDirectory(folder);
        using var pictures = new Pictures(ContentFolder.Of("pictures"));
        Localization.Load(ContentFolder.Of("texts"), "en");
        foreach (var (i, map) in maps.Index())
        {
            var driver = new Driver();
            driver.stage.root.Insert(0, new MapPicture(pictures, map));
            driver.Settle();
            using var picture = driver.Draw(pictures);
            Snapshot.Save(picture, Path.Combine(folder, $"{map.players!.Length}-{first + i:000}.png"));
        }
    }
}
