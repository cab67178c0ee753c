using Tools.Campaign;
using VL2.Database.Managers;
using VL2.Managers.Multiplayer;

namespace Tools.FirstBattles;

internal sealed class FirstBattlesCommand : ICommand
{
    private const int Block = 10;

    public string name => "first-battles";

    public string usage => """
        [--people 60] [--battles 100] [--ahead LEVELS] [--cores 8]
            measures how often new players win their first matches, with a single hero and against the computer players that the server chooses for
            them. There are two groups of players: against equal opponents, the first would win half of the matches, and the second two thirds
            --people: players in each group; --battles: matches of each player; --ahead: how many levels the player's hero is always ahead of the
            opponents, instead of the levels that the player has reached; --cores: how many players are simulated at the same time
        """;

    public int Run(string[] arguments)
    {
        DatabaseManager.LoadIfNeeded();
        var options = Parse(arguments);
        var people = PlayerAbility.all.SelectMany(ability => Enumerable.Range(0, options.people).Select(seed => (ability, seed))).ToArray();
        var played = new FirstBattle[people.Length][];
        Parallel.For(0, people.Length, new() { MaxDegreeOfParallelism = options.cores }, person =>
        {
            using var player = new SingleHeroPlayer(options, people[person].ability, people[person].seed);
            played[person] = [.. player.Play()];
        });
        foreach (var group in people.Zip(played).GroupBy(person => person.First.ability, person => person.Second))
            Print(group.Key, group.SelectMany(battles => battles));
        return 0;
    }

    private static void Print(PlayerAbility ability, IEnumerable<FirstBattle> battles)
    {
        Console.WriteLine($"\n{ability.name}\n{"Battles",-9}{"Rating",6}{"Level",7}{"Cards",7}{"Opponents: level",18}{"cards",7}{"Won",6}");
        foreach (var block in battles.GroupBy(battle => (battle.number - 1) / Block))
            Console.WriteLine($"{$"{block.Min(battle => battle.number)}-{block.Max(battle => battle.number)}",-9}"
                + $"{block.Average(battle => battle.rating),6:0}"
                + $"{block.Average(battle => battle.own.level),7:0.0}{block.Average(battle => CountCards(battle.own)),7:0.0}"
                + $"{block.Average(battle => battle.opponent.level),18:0.0}{block.Average(battle => CountCards(battle.opponent)),7:0.0}"
                + $"{block.Average(battle => battle.isWon ? 1 : 0),6:P0}");
    }

    private static double CountCards(Matching.HeroChoice hero) => hero.skills!.Average(card => card.level);

    private static FirstBattlesOptions Parse(string[] arguments)
    {
        var options = new FirstBattlesOptions();
        foreach (var (option, value) in Options.Read(arguments))
        {
            options = option switch
            {
                "--people" => options with { people = Options.ReadCount(option, value) },
                "--battles" => options with { battles = Options.ReadCount(option, value) },
                "--ahead" => options with { ahead = Options.ReadCount(option, value, least: int.MinValue) },
                "--cores" => options with { cores = Options.ReadCount(option, value) },
                _ => throw new UsageException($"\"{option} {value}\" isn't a valid option"),
            };
        }
        return options;
    }
}

/// <summary>The settings of the first-battles command.</summary>
internal sealed record FirstBattlesOptions
{
    /// <summary>Players of each <see cref="PlayerAbility"/>.</summary>
    public int people { get; init; } = 60;

    /// <summary>Matches of each player.</summary>
    public int battles { get; init; } = 100;

    /// <summary>By how many levels the players' heroes are always ahead of their opponents; null for the levels that they have reached.</summary>
    public int? ahead { get; init; }

    public int cores { get; init; } = Environment.ProcessorCount;

    public CampaignPlayers campaignPlayers { get; } = new();
}
