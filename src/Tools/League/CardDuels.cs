using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Modules;
using VL2.Managers;
using VL2.Managers.Multiplayer;

namespace Tools.League;

/// <summary>Compares the cards for each slot, and the two talents of each hero, in matches between players who are otherwise equal.</summary>
internal sealed class CardDuels(LeagueOptions options)
{
    private const AIComplexity Strength = AIComplexity.Hard;
    private const double MinWon = 0.42, MaxWon = 0.58;

    private readonly MapHeader[] maps = options.mapsForTwo;

    /// <returns>Whether all measured cards and talents win about half of their matches.</returns>
    public bool Play()
    {
        var duels = ListPairs().SelectMany(Repeat).ToList();
        var results = options.RunAll([.. duels.Select(MakeMatch)], match => match.Play());
        var sides = duels.Zip(results, (duel, result) => result.ListSides(duel.first, duel.second)).SelectMany(both => both).ToList();
        Console.WriteLine($"{"Card",-20}{"Slot",6}{"Won",7}{"Casts",7}{"Matches",9}   Wins least and most often against");
        return sides.GroupBy(side => side.own).OrderBy(group => group.Key.slot).ThenBy(GetWinShare).Select(group => Print(group.Key, [.. group]))
            .ToList().All(isFair => isFair);
    }

    private bool Print(Contender contender, List<Side<Contender>> sides)
    {
        var won = GetWinShare(sides);
        var others = sides.GroupBy(side => side.other).OrderBy(GetWinShare).ToList();
        var isFair = won is >= MinWon and <= MaxWon;
        Console.WriteLine($"{contender.name,-20}{(contender.slot < SkillsModule.TalentSlot ? $"{contender.slot + 1}"
            : "talent"),6}{won,7:P0}{sides.Average(side => side.casts),7:0.0}{sides.Count,9}"
            + $" {(isFair ? ' ' : '!')} {others[0].Key.name} {GetWinShare(others[0]):P0}, {others[^1].Key.name} {GetWinShare(others[^1]):P0}");
        return isFair || !options.IsMeasured(contender.name);
    }

    private static double GetWinShare(IEnumerable<Side<Contender>> sides) => sides.Average(side => side.score);

    private IEnumerable<ContenderPair> ListPairs()
    {
        var cards = DatabaseManager.GetFiltered<HeroEquipSkillHeader>(card => card.allowedSlot != SkillSlotType.None)
            .Select(card => new Contender(Path.GetFileName(card.name), card.allowedSlot.GetIndex(), card.clientId, null));
        var talents = options.allHeroes.SelectMany(hero => (hero.talentSkills ?? []).Select(talent => talent.skill!)
            .Select(talent => new Contender(Path.GetFileName(talent.name), SkillsModule.TalentSlot, talent.clientId, hero)));
        return from kind in cards.Concat(talents).GroupBy(contender => (contender.slot, contender.hero))
               from first in kind
               from second in kind
               where first.clientId < second.clientId && (options.IsMeasured(first.name) || options.IsMeasured(second.name))
               select new ContenderPair(first, second, rivals: kind.Count() - 1);
    }

    /// <summary>Each combination of hero, map and seed is played twice, with swapped places.</summary>
    private IEnumerable<Duel> Repeat(ContenderPair pair, int number)
    {
        for (var i = 0; i < (options.cards + 2 * pair.rivals - 1) / (2 * pair.rivals); i++)
        {
            var (hero, map) = (pair.first.hero ?? options.allHeroes[(number + i) % options.allHeroes.Count], maps[i % maps.Length]);
            yield return new(pair.first, pair.second, hero, map, i);
            yield return new(pair.second, pair.first, hero, map, i);
        }
    }

    private LeagueMatch MakeMatch(Duel duel)
    {
        var player = options.FindPlayer(duel.map, Strength);
        return new(duel.map, LeagueOptions.GetSeed(duel.seed), Strength, [player, player], null)
        {
            heroes = [Choose(duel.hero, duel.first), Choose(duel.hero, duel.second)],
            countedSlot = duel.first.slot,
        };
    }

    /// <summary>The hero's own deck, except for the card or talent that is measured.</summary>
    private static Matching.HeroChoice Choose(HeroInfo hero, Contender contender)
    {
        var cards = new Matching.SkillChoice[SkillsModule.TalentSlot];
        foreach (var own in hero.startSkills) cards[own.allowedSlot.GetIndex()] = new(own.clientId, level: 1);
        var talent = contender.hero == null ? hero.GetFirstTalent()?.clientId ?? 0 : contender.clientId;
        if (contender.hero == null) cards[contender.slot] = new(contender.clientId, level: 1);
        return new() { clientId = hero.clientId, skills = cards, talent = new(talent, level: 1) };
    }

    /// <param name="hero">The hero who has the talent; null for a card.</param>
    private sealed record Contender(string name, int slot, int clientId, HeroInfo? hero);

    /// <param name="rivals">How many cards or talents each of the two is compared with.</param>
    private sealed record ContenderPair(Contender first, Contender second, int rivals);

    private sealed record Duel(Contender first, Contender second, HeroInfo hero, MapHeader map, int seed);
}
