using KX.Engine;
using Tools.League;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Managers;

namespace Tools.Openings;

internal sealed class OpeningsCommand : ICommand
{
    private const AIComplexity Strength = AIComplexity.Hard;

    /// <summary>The maximum number of openings for each player's place on a map. Several openings make the matches more varied.</summary>
    private const int Variants = 2;

    public string name => "openings";

    public string usage => """
        [--maps two-fords,crown-hill] [--matches 24] [--cores 3]
            lets the best computer players play against each other, and writes the first minute of the fastest winners into content/data/openings.
            Computer players of the difficulty "Hard" begin their matches in the same way
            --maps: instead of all maps for free play with up to 4 players; --matches: matches on each map;
            --cores: how many matches run at the same time
        """;

    public int Run(string[] arguments)
    {
        DatabaseManager.LoadIfNeeded();
        var options = new LeagueOptions
        {
            maps = DatabaseManager.GetFiltered<MapHeader>(map => map is { isForFreePlay: true, pack: null, players.Length: <= 4 }), cores = 3,
        };
        var matches = 24;
        foreach (var (option, value) in Options.Read(arguments))
        {
            if (option == "--maps") options = options with { maps = [.. value.Split(',').Select(Options.FindMap)] };
            else if (option == "--matches") matches = Options.ReadCount(option, value);
            else if (option == "--cores") options = options with { cores = Options.ReadCount(option, value) };
            else throw new UsageException($"There is no option \"{option}\"");
        }
        foreach (var map in options.maps) Write(map, Play(options, map, matches));
        return 0;
    }

    /// <returns>The finished battles, the shortest first.</returns>
    private static List<Battle> Play(LeagueOptions options, MapHeader map, int matches)
    {
        var best = options.FindPlayer(map, AIComplexity.Expert)!;
        var played = options.RunAll([.. Enumerable.Range(0, matches)
            .Select(match => options.Make(map, match, Strength, [.. map.players!.Select(_ => best)]))], match => match.PlayToTheEnd());
        return [.. played.Where(battle => battle.isOver).OrderBy(battle => battle.tick)];
    }

    private static void Write(MapHeader map, List<Battle> battles)
    {
        var openings = map.players!.Select(seat => seat.player!.color)
            .SelectMany(color => battles.Where(battle => battle.players.GetByColor(color)!.values.winner).Take(Variants)
                .Select(battle => OpeningWriter.Write(battle, color)))
            .Select(opening => $"{{ \"complexity\": \"{Strength}\", {opening} }}").ToList();
        var name = Options.GetName(map);
        var file = Path.Combine(ContentFolder.Of("data"), "openings", $"{name}.json");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, $"{{\n\"class\": \"OpeningBook\",\n\"variants\": [\n{string.Join(",\n", openings)}\n]\n}}\n");
        Console.WriteLine($"{name,-16}{openings.Count} openings");
    }
}
