using Server.Economy;
using VL2.Database;
using VL2.Profiles;
using VL2.Managers.Multiplayer;

namespace Tools.Campaign;

/// <summary>People for battles of the campaign, each with the next hero.</summary>
internal sealed class Fighters
{
    /// <summary>So many levels the best hero gains while people learn one step of their own tree. Both as <c>Tools players</c> prints it.</summary>
    private const float LevelsPerStep = 1.2f;

    /// <summary>How far the next heroes are, while the best has come the whole way.</summary>
    private static readonly float[] otherHeroes = [0.7f, 0.5f];

    private readonly EconomyData economy = EconomyReader.Load();
    private readonly IReadOnlyList<HeroInfo> heroes = HeroesManager.GetItems();

    /// <summary>Somebody who has exactly what the opponents have.</summary>
    public Matching.UserInfo CreateEqual(int match, CampaignGrowth growth)
    {
        var person = Equip(match);
        growth.GiveTo(person.hero);
        return person;
    }

    /// <summary>Somebody whose hero has this level, with the rank, the cards, the bonuses and the tree that come with it.</summary>
    public Matching.UserInfo Create(int match, int level)
    {
        level = int.Clamp(level, 1, economy.heroes.topLevel);
        var (person, hero) = (Equip(match), heroes[match % heroes.Count]);
        (person.hero.level, person.hero.rank) = (level, economy.heroes.GetRank(level));
        person.hero.skills = [.. person.hero.skills!.Select((card, slot) => card with { level = GetCardLevel(level, slot) })];
        return person with
        {
            sharedModifiers = [.. GetBonuses(hero, level), .. otherHeroes.SelectMany((part, next) => GetBonuses(heroes[(match + next + 1) % heroes.Count], (int)(part * level)))],
            battlePassiveSkills = Learn((int)((level - 1) / LevelsPerStep)),
        };
    }

    private IEnumerable<int> GetBonuses(HeroInfo hero, int level) => hero.sharedModifiers.Take(level / economy.heroes.bonusLevels).Select(bonus => bonus.clientId);

    private Matching.UserInfo Equip(int match)
    {
        var hero = heroes[match % heroes.Count];
        return new() { hero = new() { clientId = hero.clientId, skills = [.. hero.startSkills.Select(card => new Matching.SkillChoice(card.clientId, level: 1))] } };
    }

    /// <summary>As "growth" in <c>matches.json</c> says; between two of its lines the cards grow one after the other.</summary>
    private int GetCardLevel(int level, int slot)
    {
        var growth = economy.matches.opponents.growth;
        var next = Array.FindIndex(growth, step => step.heroLevel > level);
        if (next < 0) return growth[^1].cardLevel;
        var (from, to) = (growth[next - 1], growth[next]);
        var part = (level - from.heroLevel) / (float)(to.heroLevel - from.heroLevel);
        return (int)(float.Lerp(from.cardLevel, to.cardLevel, part) + slot / 4f);
    }

    /// <summary>The tree of the player, tier by tier.</summary>
    private int[] Learn(int steps)
    {
        var levels = new int[Enum.GetValues<PassiveSkill>().Length];
        var skills = economy.accountTree.skills;
        for (var step = 0; step < int.Min(steps, skills.Length * economy.accountTree.tiers.Length); step++) levels[(int)skills[step % skills.Length].name]++;
        return levels;
    }
}
