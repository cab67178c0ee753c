using VL2.Database;
using static VL2.Managers.Multiplayer.Matching;

namespace Server.Tests.Battles.Played;

/// <summary>Gives players random progress before they meet in a test.</summary>
internal static class RandomProgress
{
    /// <summary>Gives a player random progress. The hero stays the same, and so do the cards and the talent if any were chosen.</summary>
    public static void Give(UserInfo userInfo, MatchRecords records, int seed)
    {
        var chance = new Random(seed);
        var hero = records.FindHero(userInfo.hero.clientId)!;
        var bonuses = records.Get<HeroInfo>().SelectMany(hero => hero.sharedModifiers).ToHashSet();
        var cards = userInfo.hero.skills ?? DrawDeck(records, chance);
        userInfo.battlePassiveSkills = [.. Enum.GetValues<PassiveSkill>().Select(_ => chance.Next(4))];
        userInfo.sharedModifiers = [.. records.Get<CustomRulesInfo>(rules => bonuses.Contains(rules) && chance.Next(2) == 0)
            .Select(rules => rules.clientId)];
        userInfo.hero = userInfo.hero with
        {
            level = chance.Next(1, 31),
            rank = chance.Next(1, 4),
            skills = [.. cards.Select(card => card with { level = chance.Next(1, 6) })],
            talent = userInfo.hero.talent.clientId > 0 ? userInfo.hero.talent
                : new(hero.talentSkills![chance.Next(hero.talentSkills.Length)].skill!.clientId, 1),
            boosters = [.. DrawDeck(records, chance).Take(seed % 3)],
            passiveSkills = [.. hero.heroPassiveGraph!.grid.items.Where(cell => !cell.IsEmpty())
                .Select(cell => new PassiveLevel(cell.tag, chance.Next(4)))],
            gear = DrawGear(records, hero, chance),
        };
    }

    private static WornItem[] DrawGear(MatchRecords records, HeroInfo hero, Random chance)
    {
        var pieces = records.gear.all.Where(piece => piece.IsFor(hero.clientId) && piece != hero.keepsake?.item).ToArray();
        chance.Shuffle(pieces);
        return GearOptimizer.Optimize(records.gear.Open(hero, [], []), pieces[..15], records.gear);
    }

    private static SkillChoice[] DrawDeck(MatchRecords records, Random chance)
    {
        var cards = records.Get<HeroEquipSkillHeader>().ToArray();
        chance.Shuffle(cards);
        return [.. cards.Take(4).Select(card => new SkillChoice(card.clientId, 1))];
    }
}
