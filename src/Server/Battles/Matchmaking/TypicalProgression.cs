using System.Collections.Concurrent;
using Server.Economy;
using Server.People;
using VL2.Database;
using static VL2.Managers.Multiplayer.Matching;

namespace Server.Battles.Matchmaking;

/// <summary>
/// The skills and gear that players usually have when their best hero reaches a certain level, as simulated by <c>Tools players</c>. Computer players
/// get the same, since they would be too weak for advanced players otherwise.
/// </summary>
internal sealed class TypicalProgression(MatchRecords records, EconomyData economy)
{
    /// <summary>How many levels the best hero gains while players learn one step of their account's skill tree.</summary>
    private const float LevelsPerStep = 0.9f;

    /// <summary>After how many levels a hero wears another piece of gear.</summary>
    private const int LevelsPerPiece = 3;

    /// <summary>The levels of the next best heroes, as fractions of the best hero's level.</summary>
    private static readonly float[] otherHeroes = [0.7f, 0.5f];

    private readonly HeroInfo[] heroes = [.. records.Get<HeroInfo>(hero => hero.clientId > 0).DistinctBy(hero => hero.clientId)];

    /// <summary>The cached gear of each hero at each level, since it takes a moment to find the best places for all pieces.</summary>
    private readonly ConcurrentDictionary<(HeroInfo, int), WornItem[]> bags = [];

    public UserInfo Give(UserInfo user)
    {
        var (hero, level) = (records.FindHero(user.hero.clientId)!, user.hero.level);
        var place = Array.FindIndex(heroes, other => other.clientId == hero.clientId);
        return user with
        {
            hero = user.hero with
            {
                rank = economy.heroes.GetRank(level),
                gear = bags.GetOrAdd((hero, level), _ => Wear(hero, level)),
                passiveSkills = [.. LearnForHero(hero, economy.heroes.levels.Take(level - 1).Sum(step => step.treePoints))],
            },
            sharedModifiers = [.. GetBonuses(hero, level),
                .. otherHeroes.SelectMany((part, next) => GetBonuses(heroes[(place + next + 1) % heroes.Length], (int)(part * level)))],
            battlePassiveSkills = Learn((int)((level - 1) / LevelsPerStep)),
        };
    }

    private IEnumerable<int> GetBonuses(HeroInfo hero, int level)
        => hero.sharedModifiers.Take(level / economy.heroes.bonusLevels).Select(bonus => bonus.clientId);

    /// <summary>The gear of a hero at a level. Most players find gear of a rarity only at twice the level at which a hero can wear it.</summary>
    private WornItem[] Wear(HeroInfo hero, int level)
    {
        var locked = Bag.FindLocked(economy.gear.grid, new()).Where(cell => cell.Value > level).ToDictionary();
        var best = Enum.GetValues<HeroInventoryItemRarity>().Last(rarity => 2 * economy.gear.GetLevel(rarity) <= int.Max(2, level));
        var pieces = records.gear.all.Where(piece => piece.rarity == best && piece.weight > 0).Take(level / LevelsPerPiece);
        return GearOptimizer.Optimize(records.gear.Open(hero, [], [], locked), [.. pieces], records.gear);
    }

    /// <summary>The skill levels in the account's skill tree after some steps. The tiers are learned one after the other.</summary>
    private int[] Learn(int steps)
    {
        var levels = new int[Enum.GetValues<PassiveSkill>().Length];
        foreach (var skill in economy.accountTree.parts.SelectMany(skillTier => skillTier.skills).Take(steps)) levels[(int)skill.name]++;
        return levels;
    }

    /// <summary>The skill levels in the hero's skill tree. Points are spent on level 1 of all skills first, then on level 2, and so on.</summary>
    private IEnumerable<PassiveLevel> LearnForHero(HeroInfo hero, int points)
    {
        var skills = (hero.heroPassiveGraph?.grid.items ?? []).Where(cell => !cell.IsEmpty()).Select(cell => cell.tag).ToArray();
        var levels = new int[skills.Length];
        foreach (var price in economy.heroes.tree)
            for (var i = 0; i < skills.Length && points >= price; i++, points -= price) levels[i]++;
        return skills.Zip(levels, (skill, level) => new PassiveLevel(skill, level)).Where(skill => skill.level > 0);
    }
}
