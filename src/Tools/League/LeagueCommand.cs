using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Modules.AI;

namespace Tools.League;

internal sealed class LeagueCommand : ICommand
{
    public string name => "league";

    public string usage => """
        [--maps two-fords,frozen-ring] [--lands 10] [--bots AI6|Quorne|Tamsel] [--seeds 40] [--equals 400] [--cores 8]
            measures how strong the computer players of each difficulty are, how long their decisions take, and whether all places on a map have equal
            chances. Prints which targets are missed
            --maps: the maps to play on, instead of all maps for free play; --lands: plays on so many random maps for two players instead;
            --bots: the algorithm of the computer players; --seeds: matches on each map for each pair of difficulties; --equals: matches on each map
            between equal players; --cores: how many matches run at the same time
          league --heroes 2 [--maps ...] [--bots ...] [--cores 8]
            measures how often each hero wins against each other hero, and against the same hero without skills
            --heroes: matches of each pair on each map for two players, from each side
          league --cards 400 [--only hail,panic] [--maps ...] [--bots ...] [--cores 8]
            measures how often each card wins against the others for its slot, and how often each of a hero's two talents wins against the other
            --cards: the minimum number of matches for each card or talent; --only: measures only these
          league --grown 100 [--only "Own tree,quick-feet"] [--maps ...] [--bots ...] [--cores 8]
            measures how much levels, ranks, bonuses, skill trees, cards and gear help against an otherwise equal player. "Everything" combines all of
            these except gear. "Balanced" is the same, but with the rules by which the server balances matches between players
            --grown: matches with each hero for each advantage; --only: measures only these advantages. They can also be single skills of heroes'
            trees, cards, artifacts or kinds of gear
          league --teams 40 [--maps ...] [--bots ...] [--cores 8]
            measures how often each team wins when equal players play two against two
            --teams: matches on each map with teams
          league --special 200 [--only wings,drums] [--maps ...] [--bots ...] [--cores 8]
            checks that matches with the special rules of events end, have the same result when they are replayed, and give all places on a map equal
            chances. Also measures how often a player wins who has a neighbour's rule, against an otherwise equal player
            --special: matches for each rule; --only: measures only these rules
          league --duels 100 --only apprentice,ai6-normal [--maps ...] [--cores 8]
            measures how often the first of two computer players from content/data/opponents wins against the second
            --duels: the number of matches, on all maps for two players together. With --teams instead, each of the two has an ally of the same kind
        """;

    public int Run(string[] arguments)
    {
        DatabaseManager.LoadIfNeeded();
        var options = Parse(arguments);
        if (options.heroes > 0) return new HeroDuels(options).Play() ? 0 : 1;
        if (options.cards > 0) return new CardDuels(options).Play() ? 0 : 1;
        if (options.grown > 0) return new AdvantageDuels(options).Play() ? 0 : 1;
        if (options.duels > 0 || (options.teams > 0 && options.only.Length > 0)) return new OpponentDuels(options).Play() ? 0 : 1;
        if (options.teams > 0) return new TeamMatches(options).Play() ? 0 : 1;
        if (options.special > 0) return new SpecialMatches(options).Play() & new HouseRuleDuels(options).Play() ? 0 : 1;
        var table = new LeagueResultTable();
        table.Begin();
        foreach (var map in options.maps) table.Add(Options.GetName(map), options.Play(map));
        table.AddTotal();
        table.AddThoughts(options.MeasureThoughts());
        return table.End() ? 0 : 1;
    }

    private static LeagueOptions Parse(string[] arguments)
    {
        var options = new LeagueOptions { maps = DatabaseManager.GetFiltered<MapHeader>(map => map is { isForFreePlay: true, pack: null }) };
        foreach (var (option, value) in Options.Read(arguments))
        {
            options = option switch
            {
                "--maps" => options with { maps = [.. value.Split(',').Select(Options.FindMap)] },
                "--lands" => options with { maps = RandomMapsCheckCommand.Make(1, Options.ReadCount(option, value), players: 2) },
                "--bots" when Enum.TryParse<Algorithm>(value, out var bots) => options with { bots = bots },
                "--seeds" => options with { seeds = Options.ReadCount(option, value, least: 0) },
                "--equals" => options with { equals = Options.ReadCount(option, value, least: 0) },
                "--heroes" => options with { heroes = Options.ReadCount(option, value) },
                "--cards" => options with { cards = Options.ReadCount(option, value) },
                "--grown" => options with { grown = Options.ReadCount(option, value) },
                "--only" => options with { only = value.Split(',') },
                "--teams" => options with { teams = Options.ReadCount(option, value) },
                "--duels" => options with { duels = Options.ReadCount(option, value) },
                "--special" => options with { special = Options.ReadCount(option, value) },
                "--cores" => options with { cores = Options.ReadCount(option, value) },
                _ => throw new UsageException($"\"{option} {value}\" isn't a valid option"),
            };
        }
        return options;
    }
}
