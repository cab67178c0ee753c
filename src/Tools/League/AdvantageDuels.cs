using Server.Economy;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers;
using VL2.Managers.Multiplayer;

namespace Tools.League;

/// <summary>Matches between two players who are equal except for one advantage.</summary>
internal sealed class AdvantageDuels(LeagueOptions options)
{
    private const AIComplexity Strength = AIComplexity.Hard;
    private const double LargestDifference = 0.15;

    private readonly Heroes.StrengthBalancing strengthBalancing = EconomyReader.Load().heroes.strength;
    private readonly MapHeader[] maps = options.mapsForTwo;

    /// <returns>Whether each advantage leads to the intended share of victories, and helps all heroes about equally.</returns>
    public bool Play()
    {
        var gear = GearAdvantage.GetAll(DatabaseManager.instance.sharedMatches.gear).ToArray();
        List<TestedAdvantage> advantages = [.. TestedAdvantage.GetAll(options.allHeroes), gear[0]];
        if (options.only.Length > 0)
            advantages = [.. advantages.Concat(DatabaseManager.GetFiltered<HeroPassiveInfo>().Select(TestedAdvantage.Of))
                .Concat(DatabaseManager.GetFiltered<HeroEquipSkillHeader>(card => card.allowedSlot != SkillSlotType.None).Select(TestedAdvantage.Of))
                .Concat(gear[1..])
                .Where(advantage => options.IsMeasured(advantage.name))];
        Console.WriteLine(
            $"{"Advantage",-14}{"All",6}{string.Concat(options.allHeroes.Select(hero => $"{hero.name["heroes/".Length..],13}"))}{"Spread",8}");
        return advantages.ConvertAll(Play).TrueForAll(isReached => isReached);
    }

    private bool Play(TestedAdvantage advantage)
    {
        var duels =
            options.allHeroes.SelectMany(hero => Enumerable.Range(0, options.grown)
                .Select(match => new Duel(hero, maps[match / 2 % maps.Length], match)))
            .ToList();
        var results = options.RunAll([.. duels.Select(duel => MakeMatch(duel, advantage))], match => match.Play());
        var heroes = duels.Zip(results, (duel, result) => (duel.hero, score: result.GetScore(duel.place)))
            .GroupBy(duel => duel.hero, duel => duel.score).Select(scores => scores.Average()).ToList();
        var (all, apart) = (heroes.Average(), heroes.Max() - heroes.Min());
        var isReached = all >= advantage.least && all <= advantage.most && apart <= LargestDifference;
        Console.WriteLine($"{advantage.name,-14}{all,6:P0}{string.Concat(heroes.Select(won => $"{won,13:P1}"))}{apart,8:P1}{(isReached ? ""
            : " !")}");
        return isReached;
    }

    /// <summary>Each seed is played twice, with swapped places.</summary>
    private LeagueMatch MakeMatch(Duel duel, TestedAdvantage advantage)
    {
        var player = options.FindPlayer(duel.map, Strength);
        return new(duel.map, LeagueOptions.GetSeed(duel.match / 2), Strength, [player, player], null)
        {
            heroes = [Choose(duel.hero, advantage), Choose(duel.hero, advantage)],
            growth = (duel.place, user => advantage.give(user, duel.hero)),
            balancingRules = advantage.isBalanced ? strengthBalancing : null,
        };
    }

    /// <summary>A hero with the default cards. If the advantage is about a card, that card replaces the hero's own card in the same slot.</summary>
    private static Matching.HeroChoice Choose(HeroInfo hero, TestedAdvantage advantage) => new()
    {
        clientId = hero.clientId,
        rank = 1,
        skills = [.. hero.startSkills.Select(own =>
            new Matching.SkillChoice((own.allowedSlot == advantage.card?.allowedSlot ? advantage.card : own).clientId, level: 1))],
        talent = new((hero.talentSkills!.Select(own => own.skill).FirstOrDefault(own => own != null && own == advantage.talent)
            ?? hero.GetFirstTalent()!).clientId, level: 1),
    };

    private sealed record Duel(HeroInfo hero, MapHeader map, int match)
    {
        /// <summary>The place of the player with the advantage.</summary>
        public int place => match % 2;
    }
}
