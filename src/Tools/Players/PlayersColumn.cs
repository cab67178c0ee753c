using Server.Economy;
using VL2.ServerApi;

namespace Tools.Players;

/// <summary>One thing that the table tells of people of the same kind.</summary>
/// <param name="title">As wide as the column.</param>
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
            new("Best three", DescribeBest),
            new("Learned", player => player.person.heroes.Sum(hero => hero.learned.Values.Sum())),
            new("Cards", player => player.person.cards.Count),
            new($"Card levels of {cards.all.Count(card => card.needs == null) * (cards.topLevel - 1)}",
                player => player.person.cards.Sum(card => card.level - 1)),
            new($"Tree of {tree.parts.Sum(part => part.skills.Length)}", player => player.person.tree.levels.Sum()),
            new("Bags in %", player => player.wardrobe.percent),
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

    /// <summary>The levels of the heroes who have come furthest.</summary>
    private static string DescribeBest(Player[] players)
    {
        var levels = players.Select(player => player.person.heroes.Select(hero => hero.level).OrderDescending().ToArray()).ToArray();
        return string.Join(", ",
            Enumerable.Range(0, BestHeroes).Select(place => levels.Select(own => own.ElementAtOrDefault(place)).Median()).Where(level => level > 0));
    }
}
