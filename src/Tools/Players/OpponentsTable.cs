using Server.People;

namespace Tools.Players;

/// <summary>
/// The hero level and the average card level of normal players' best heroes, by rating. "growth" in <c>content/economy/matches.json</c> should give
/// computer players the same levels in single-player matches.
/// </summary>
internal sealed class OpponentsTable
{
    private const int Width = 50, FewestPeople = 50;

    private readonly List<(int rating, double level, double cards)> evenings = [];

    public void Note(Player player)
    {
        var best = player.heroes.MaxBy(hero => hero.rating)!;
        var cards = best.GetCards(player.server.records).Select(card => player.person.cards.Find(own => own.clientId == card)?.level ?? 1);
        evenings.Add((best.rating / Width * Width, best.level, cards.Average()));
    }

    public void Print()
    {
        Console.WriteLine($"\nThe best hero of normal people\n{"Rating",6} {"Level",5} {"Cards",5}");
        foreach (var group in evenings.GroupBy(evening => evening.rating).Where(group => group.Count() >= FewestPeople).OrderBy(group => group.Key))
            Console.WriteLine($"{group.Key,6} {group.Select(evening => evening.level).Median(),5:0} {group.Select(evening => evening.cards).Median(),5:0.0}");
    }
}
