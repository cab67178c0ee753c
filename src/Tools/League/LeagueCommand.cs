using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Modules.AI;

namespace Tools.League;

internal sealed class LeagueCommand : ICommand
{
    public string name => "league";

    public string usage => """
        [--maps two-fords,frozen-ring] [--lands 10] [--bots AI6|Quorne|Tamsel] [--seeds 40] [--equals 400] [--cores 8]
            lets computer players of all strengths and a beginner meet on all maps, and prints who wins how often, how fair the places
            are, how long thinking takes, and which aims are missed; "seeds" are the matches of two strengths on each map, "equals" those
            between equals; with "lands" they meet on so many random ones for two instead
          league --heroes 2 [--maps ...] [--bots ...] [--cores 8]
            lets all heroes meet in duels of equal opponents, and also somebody without skills, and prints how often each wins; the
            number says how often the same two meet at the same places
          league --cards 400 [--only hail,panic] [--maps ...] [--bots ...] [--cores 8]
            lets each card meet all others for its slot, and the two talents of each hero, in decks that are alike in everything else,
            and prints how often each wins; the number says how many matches each card plays in all
          league --grown 100 [--only "Own tree,quick-feet"] [--maps ...] [--bots ...] [--cores 8]
            lets equals meet, one of whom has grown ten levels, the last rank, all bonuses, the whole of either tree, or all four cards,
            and prints how often that one wins with each hero; the number says in how many matches. "Everything" is for somebody who has
            all there is and meets a newcomer, "Among people" for the same where the server evens it out. Single skills of heroes' trees
            and single cards are measured only by their names
          league --teams 40 [--maps ...] [--bots ...] [--cores 8]
            lets equals meet two against two, so many times on each map that has teams, and prints how often each team wins
          league --special 200 [--only wings,drums] [--maps ...] [--bots ...] [--cores 8]
            lets equals meet by the rules that turn battles of events upside down, so many times by each set of them, on all maps in turn,
            and prints whether the matches end and come to the same result when they are played again, and how fair the places are; and
            gives each rule that a neighbour brings to one of two, and prints how often that one wins
          league --duels 100 --only apprentice,ai6-normal [--maps ...] [--cores 8]
            lets two opponents of content/data/opponents meet on the maps for two, and prints how often the first wins; with
            "--teams" instead of "--duels" each has a friend of the same kind
        """;

    public int Run(string[] arguments)
    {
        DatabaseManager.LoadIfNeeded();
        var order = Parse(arguments);
        if (order.heroes > 0) return new HeroDuels(order).Play() ? 0 : 1;
        if (order.cards > 0) return new CardDuels(order).Play() ? 0 : 1;
        if (order.grown > 0) return new GrownDuels(order).Play() ? 0 : 1;
        if (order.duels > 0 || (order.teams > 0 && order.only.Length > 0)) return new OpponentDuels(order).Play() ? 0 : 1;
        if (order.teams > 0) return new TeamMatches(order).Play() ? 0 : 1;
        if (order.special > 0) return new SpecialMatches(order).Play() & new HouseRuleDuels(order).Play() ? 0 : 1;
        var table = new LeagueTable();
        table.Begin();
        foreach (var map in order.maps) table.Add(Options.GetName(map), order.Play(map));
        table.AddTotal();
        table.AddThoughts(order.MeasureThoughts());
        return table.End() ? 0 : 1;
    }

    private static LeagueOrder Parse(string[] arguments)
    {
        var order = new LeagueOrder { maps = DatabaseManager.GetFiltered<MapHeader>(map => map is { isForFreePlay: true, pack: null }) };
        foreach (var (option, value) in Options.Read(arguments))
        {
            order = option switch
            {
                "--maps" => order with { maps = [.. value.Split(',').Select(Options.FindMap)] },
                "--lands" => order with { maps = LandsCommand.Make(1, Options.ReadCount(option, value), players: 2) },
                "--bots" when Enum.TryParse<Algorithm>(value, out var bots) => order with { bots = bots },
                "--seeds" => order with { seeds = Options.ReadCount(option, value, least: 0) },
                "--equals" => order with { equals = Options.ReadCount(option, value, least: 0) },
                "--heroes" => order with { heroes = Options.ReadCount(option, value) },
                "--cards" => order with { cards = Options.ReadCount(option, value) },
                "--grown" => order with { grown = Options.ReadCount(option, value) },
                "--only" => order with { only = value.Split(',') },
                "--teams" => order with { teams = Options.ReadCount(option, value) },
                "--duels" => order with { duels = Options.ReadCount(option, value) },
                "--special" => order with { special = Options.ReadCount(option, value) },
                "--cores" => order with { cores = Options.ReadCount(option, value) },
                _ => throw new UsageException($"\"{option} {value}\" makes no sense"),
            };
        }
        return order;
    }
}
