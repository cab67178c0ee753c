using VL2.ServerApi;

namespace Tools.Players;

/// <summary>Notes how far each kind of player has come on some days.</summary>
internal sealed class PlayersTable(Town town, int lastDay)
{
    private const int BestHeroes = 3;

    private static readonly Currency[] money = [Currency.Gold, Currency.Gems, Currency.Runes, Currency.SpareParts];

    private readonly int[] days = [1, 2, 3, 7, 30, lastDay];
    private readonly Dictionary<(PlayerKind kind, int day), string> lines = [];
    private readonly Dictionary<PlayerKind, string> seasons = [];
    private readonly Dictionary<(PlayerKind kind, Currency currency), int> most = [];

    /// <summary>For each player: how far they have come, and for how many days they have come no further, now and at most.</summary>
    private readonly Dictionary<Player, (int steps, int waits, int longest)> waits = [];
    private readonly OpponentsTable opponents = new();

    /// <summary>On the evening of a day.</summary>
    public void Note(int day)
    {
        foreach (var player in town.players)
        {
            var (steps, days, longest) = waits.GetValueOrDefault(player);
            days = player.CountSteps() > steps ? 0 : days + 1;
            waits[player] = (player.CountSteps(), days, Math.Max(days, longest));
            if (player.kind.name == "Normal") opponents.Note(player);
        }
        foreach (var players in town.players.GroupBy(player => player.kind))
        {
            if (days.Contains(day)) lines[(players.Key, day)] = Describe([.. players]);
            if (day == players.First().economy.seasonPass.seasonDays) seasons[players.Key] = DescribeSeason([.. players]);
            foreach (var currency in money)
                most[(players.Key, currency)] = Math.Max(most.GetValueOrDefault((players.Key, currency)), Median(players, player => player.GetBalance(currency)));
        }
    }

    public void Print()
    {
        var cards = town.players[0].economy.cards;
        var levels = cards.all.Count(card => card.needs == null) * (cards.topLevel - 1);
        var tree = town.players[0].economy.accountTree;
        Console.WriteLine($"{"",-7} {"Day",3} {"Level",5} {"Heroes",6} {"Best three",-10} {"Learned",7} {"Cards",5} {$"Card levels of {levels}",17} {$"Tree of {tree.skills.Length * tree.tiers.Length}",10} {"Gold earned",11} {"Gems earned",11}");
        foreach (var ((kind, day), line) in lines.OrderBy(line => Array.IndexOf(PlayerKind.all, line.Key.kind)).ThenBy(line => line.Key.day))
            Console.WriteLine($"{(day == 1 ? kind.name : ""),-7} {day,3} {line}");
        Console.WriteLine();
        foreach (var kind in PlayerKind.all)
        {
            var season = seasons.TryGetValue(kind, out var end) ? $"at the end of the first season {end}; " : "";
            Console.WriteLine($"{kind.name}: {season}nothing to improve for at most {Median(waits.Where(wait => wait.Key.kind == kind).Select(wait => wait.Value.longest))} days in a row; left on an evening at most {string.Join(", ", money.Select(currency => $"{currency} {most[(kind, currency)]:N0}"))}");
        }
        opponents.Print();
    }

    private static string Describe(Player[] players)
    {
        var best = Enumerable.Range(0, BestHeroes).Select(place => Median(players, player => player.person.heroes.Select(hero => hero.level).OrderDescending().ElementAtOrDefault(place)));
        var cards = Median(players, player => player.person.cards.Sum(card => card.level - 1));
        return $"{Median(players, player => player.person.GetLevel()),5} {Median(players, player => player.person.heroes.Count),6} "
            + $"{string.Join(", ", best.Where(level => level > 0)),-10} "
            + $"{Median(players, player => player.person.heroes.Sum(hero => hero.learned.Values.Sum())),7} {Median(players, player => player.person.cards.Count),5} {cards,17} {Median(players, player => player.person.tree.levels.Sum()),10} "
            + $"{Median(players, player => player.CountEarned(Currency.Gold)),11:N0} {Median(players, player => player.CountEarned(Currency.Gems)),11:N0}";
    }

    private static string DescribeSeason(Player[] players)
    {
        var pass = players[0].economy.seasonPass;
        var level = Median(players, player => Math.Min(pass.levels.Length, player.person.season.passPoints / pass.levelPoints));
        return $"pass level {level}, league {Median(players, player => player.economy.ratings.GetLeague(player.person.GetRating()))}";
    }

    private static int Median(IEnumerable<Player> players, Func<Player, int> count) => Median(players.Select(count));

    private static int Median(IEnumerable<int> counts)
    {
        var sorted = counts.Order().ToArray();
        return sorted[sorted.Length / 2];
    }
}
