using Server.Economy;
using VL2.ServerApi;

namespace Tools.Players;

/// <summary>Records the progress of each kind of player on certain days.</summary>
internal sealed class PlayersTable(SimulatedPlayers simulatedPlayers, int lastDay)
{
    /// <summary>The bags of a player's heroes count as complete if their total value is at least this percentage of the maximum.</summary>
    private const int PercentOfBest = 95;

    private static readonly Currency[] money = [Currency.Gold, Currency.Gems, Currency.Runes, Currency.SpareParts];

    private readonly PlayersColumn[] columns = PlayersColumn.GetAll(simulatedPlayers.players[0].economy);
    private readonly int[] days = [1, 2, 3, 7, 30, lastDay];
    private readonly Dictionary<(PlayerKind kind, int day), string> lines = [];
    private readonly Dictionary<PlayerKind, string> seasons = [];
    private readonly Dictionary<(PlayerKind kind, Currency currency), int> most = [];

    /// <summary>For each player: the number of improvements so far, the days since the last one, and the most days in a row without one.</summary>
    private readonly Dictionary<Player, (int steps, int waits, int longest)> waits = [];

    /// <summary>For each player: the first day on which the bags counted as complete.</summary>
    private readonly Dictionary<Player, int> bestBags = [];
    private readonly EventsTable events = new(simulatedPlayers);
    private readonly MonthsTable months = new(simulatedPlayers);
    private readonly MissingItemsTable missingItems = new(simulatedPlayers);

    /// <summary>Records the players' progress at the end of a day.</summary>
    public void Note(int day)
    {
        foreach (var player in simulatedPlayers.players)
        {
            var (steps, days, longest) = waits.GetValueOrDefault(player);
            days = player.CountSteps() > steps ? 0 : days + 1;
            waits[player] = (player.CountSteps(), days, Math.Max(days, longest));
            if (player.gearQuality.percent >= PercentOfBest) bestBags.TryAdd(player, day);
        }
        events.Note();
        months.Note(day);
        missingItems.Note(day);
        foreach (var players in simulatedPlayers.players.GroupBy(player => player.kind))
        {
            if (days.Contains(day)) lines[(players.Key, day)] = string.Join(' ', columns.Select(column => column.Write([.. players])));
            if (day == players.First().economy.seasonPass.seasonDays) seasons[players.Key] = DescribeSeason([.. players]);
            foreach (var currency in money)
                most[(players.Key, currency)] = Math.Max(most.GetValueOrDefault((players.Key, currency)),
                    players.Select(player => player.GetBalance(currency)).Median());
        }
    }

    public void Print()
    {
        Console.WriteLine($"{"",-7} {"Day",3} {string.Join(' ', columns.Select(column => column.title))}");
        foreach (var ((kind, day), line) in lines.OrderBy(line => Array.IndexOf(PlayerKind.all, line.Key.kind)).ThenBy(line => line.Key.day))
            Console.WriteLine($"{(day == 1 ? kind.name : ""),-7} {day,3} {line}");
        Console.WriteLine();
        foreach (var kind in PlayerKind.all)
        {
            var season = seasons.TryGetValue(kind, out var end) ? $"at the end of the first season {end}; " : "";
            var longest = waits.Where(wait => wait.Key.kind == kind).Select(wait => wait.Value.longest).Median();
            var left = string.Join(", ", money.Select(currency => $"{currency} {most[(kind, currency)]:N0}"));
            var bags = bestBags.Where(best => best.Key.kind == kind).Select(best => best.Value).DefaultIfEmpty().Min();
            var complete = bags > 0 ? $"the first player had almost the best gear for all heroes after {bags} days; " : "";
            Console.WriteLine($"{kind.name}: {complete}{season}nothing to improve for up to {longest} days in a row; "
                + $"at the end of a day up to {left} left");
        }
        months.Print();
        missingItems.Print();
        events.Print();
        PromisedRewardsTable.Print(simulatedPlayers);
    }

    private static string DescribeSeason(Player[] players)
    {
        var pass = players[0].economy.seasonPass;
        var level = players.Select(player => Math.Min(pass.levels.Length, player.person.season.passPoints / pass.levelPoints)).Median();
        return $"pass level {level}, league {players.Select(player => player.person.GetLeague(player.economy.ratings)).Median()}";
    }
}

/// <summary>A column of <see cref="PlayersTable"/>. Each cell describes all players of one kind.</summary>
/// <param name="title">The heading, whose length is the column's width.</param>
internal sealed record PlayersColumn(string title, Func<Player[], string> describe)
{
    private const int BestHeroes = 3;

    private PlayersColumn(string title, Func<Player, int> count) : this(title, players => $"{players.Select(count).Median():N0}") { }

    public static PlayersColumn[] GetAll(EconomyData economy)
    {
        var (cards, tree) = (economy.cards, economy.accountTree);
        return
        [
            new("Level", player => player.person.GetLevel()),
            new("Heroes", player => player.person.heroes.Count),
            new("Best heroes", DescribeBest),
            new("Hero skills", player => player.person.heroes.Sum(hero => hero.learned.Values.Sum())),
            new("Cards", player => player.person.cards.Count),
            new($"Card levels of {cards.all.Length * (cards.topLevel - 1)}",
                player => player.person.cards.Sum(card => card.level - 1)),
            new($"Tree of {tree.parts.Sum(skillTier => skillTier.skills.Length)}", player => player.person.tree.levels.Sum()),
            new("Gear in %", player => player.gearQuality.percent),
            new("Smith", player => player.person.forge.level),
            new("Gold earned", player => player.CountEarned(Currency.Gold)),
            new("Gems earned", player => player.CountEarned(Currency.Gems)),
            new("Souls", player => player.person.heroes
                .Sum(hero => hero.souls + economy.heroes.levels.Take(hero.level - 1).Sum(level => level.souls))),
            new("Copies", player => player.person.cards
                .Sum(card => card.copies + economy.cards.GetLevels(card.clientId).Take(card.level - 1).Sum(level => level.copies))),
        ];
    }

    public string Write(Player[] players) => describe(players).PadLeft(title.Length);

    /// <summary>The median levels of the players' best heroes.</summary>
    private static string DescribeBest(Player[] players)
    {
        var levels = players.Select(player => player.person.heroes.Select(hero => hero.level).OrderDescending().ToArray()).ToArray();
        return string.Join(", ",
            Enumerable.Range(0, BestHeroes).Select(place => levels.Select(own => own.ElementAtOrDefault(place)).Median()).Where(level => level > 0));
    }
}
