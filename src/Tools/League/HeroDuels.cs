using VL2.Database;
using VL2.Managers;
using VL2.Managers.Multiplayer;

namespace Tools.League;

/// <summary>Matches between different heroes, and between each hero and the same hero without skills, on maps for two players.</summary>
internal sealed class HeroDuels(LeagueOptions options)
{
    private const AIComplexity Strength = AIComplexity.Hard;
    private const double MinWithSkills = 0.55;
    private const double MinOfHero = 0.4;
    private const double MaxOfHero = 0.6;

    /// <returns>Whether skills help enough, and all heroes are about equally strong.</returns>
    public bool Play()
    {
        var duels = ListDuels().ToList();
        var results = options.RunAll([.. duels.Select(MakeMatch)], match => match.Play());
        var sides = duels.Zip(results, (duel, result) => result.ListSides(duel.first, duel.second)).SelectMany(both => both)
            .Where(side => side.own != null).ToList();

        Console.WriteLine("Matches won against other heroes and against the same hero without skills, and casts of the first card in a match\n");
        Console.WriteLine($"{"Hero",-14}{"Other heroes",16}{"No skills",16}{"Casts",8}{"Matches",10}");
        foreach (var hero in options.allHeroes) Print(hero.name["heroes/".Length..], sides.FindAll(side => side.own == hero));
        Print("All", sides);
        return GetWinShare(sides.Where(side => side.other == null)) >= MinWithSkills
            && options.allHeroes.All(hero =>
                GetWinShare(sides.Where(side => side.own == hero && side.other != null)) is >= MinOfHero and <= MaxOfHero);
    }

    private static void Print(string name, List<Side<HeroInfo?>> sides) => Console.WriteLine(
        $"{name,-14}{GetWinShare(sides.Where(side => side.other != null)),16:P0}{GetWinShare(sides.Where(side => side.other == null)),16:P0}"
        + $"{sides.Average(side => side.casts),8:0.0}{sides.Count,10}");

    private static double GetWinShare(IEnumerable<Side<HeroInfo?>> sides) => sides.Average(side => side.score);

    private IEnumerable<Duel> ListDuels()
    {
        // The opponent without skills is listed four times, so that there are enough matches against it.
        List<HeroInfo?> all = [.. options.allHeroes, null, null, null, null];
        return from map in options.mapsForTwo
               from first in all
               from second in all
               where first != second
               from _ in Enumerable.Range(0, options.heroes)
               select new Duel(map, first, second);
    }

    private LeagueMatch MakeMatch(Duel duel, int index)
    {
        var player = options.FindPlayer(duel.map, Strength);
        return new(duel.map, LeagueOptions.GetSeed(index), Strength, [player, player], null)
        {
            heroes = [Choose(duel.first, duel.second), Choose(duel.second, duel.first)],
        };
    }

    private static Matching.HeroChoice Choose(HeroInfo? hero, HeroInfo? other) => new()
    {
        clientId = (hero ?? other)!.clientId,
        skills = hero == null ? [] : null,
    };

    /// <summary>The heroes of a match; null stands for the opponent's hero without skills.</summary>
    private sealed record Duel(MapHeader map, HeroInfo? first, HeroInfo? second);
}
