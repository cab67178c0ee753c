using VL2.Database;

namespace Server.People;

/// <summary>The own tree of one hero: its skills as the records of matches know them, with the prices of the economy.</summary>
/// <remarks>A skill that a new version has taken out counts as never learned, so its points are there again.</remarks>
internal sealed class HeroTree(Rulebook rulebook, int hero)
{
    /// <summary>All its skills, row by row.</summary>
    public readonly Skill[] skills =
    [
        .. from node in rulebook.records.FindHero(hero)?.heroPassiveGraph?.grid.items ?? []
           let info = rulebook.records.FindHeroPassive(node.tag)
           where !node.IsEmpty() && info != null
           select new Skill(node.tag, [.. rulebook.economy.heroes.tree.Take(info.maxLevel)], node.connections ?? []),
    ];

    public Skill? Find(int id) => Array.Find(skills, skill => skill.id == id);

    /// <summary>A skill opens when all that lead to it have been learned.</summary>
    public bool IsOpen(OwnedHero hero, Skill skill) => skills.All(other => !other.leadsTo.Contains(skill.id) || other.GetLevel(hero) > 0);

    public IEnumerable<(int id, int level)> GetLearned(OwnedHero hero)
        => skills.Select(skill => (skill.id, level: skill.GetLevel(hero))).Where(skill => skill.level > 0);

    /// <summary>The points that the hero's levels have brought and no skill has taken.</summary>
    public int CountPoints(OwnedHero hero)
    {
        var brought = rulebook.economy.heroes.levels.Take(hero.level - 1).Sum(level => level.treePoints);
        return Math.Max(0, brought - skills.Sum(skill => skill.prices.Take(skill.GetLevel(hero)).Sum()));
    }

    /// <param name="id">The number of its <see cref="HeroPassiveInfo"/>.</param>
    /// <param name="prices">What each of its levels costs, one after the other.</param>
    internal sealed record Skill(int id, int[] prices, int[] leadsTo)
    {
        /// <summary>How far a hero has learned it; 0 before.</summary>
        public int GetLevel(OwnedHero hero) => Math.Min(hero.learned.GetValueOrDefault(id), prices.Length);
    }
}
