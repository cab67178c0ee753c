using VL2.Database;

namespace Server.People;

/// <summary>The skill tree of one hero, with the prices of its skills.</summary>
/// <remarks>A skill that a new version has removed counts as never learned, so its points can be used again.</remarks>
internal sealed class HeroTree(Rulebook rulebook, int hero)
{
    /// <summary>All skills of the tree, row by row.</summary>
    public readonly Skill[] skills =
    [
        .. from node in rulebook.records.FindHero(hero)?.heroPassiveGraph?.grid.items ?? []
           let info = rulebook.records.FindHeroPassive(node.tag)
           where !node.IsEmpty() && info != null
           select new Skill(node.tag, [.. rulebook.economy.heroes.tree.Take(info.maxLevel)], node.connections ?? []),
    ];

    public Skill? Find(int id) => Array.Find(skills, skill => skill.id == id);

    /// <summary>A skill opens when all skills that lead to it have been learned.</summary>
    public bool IsOpen(OwnedHero hero, Skill skill) => skills.All(other => !other.leadsTo.Contains(skill.id) || other.GetLevel(hero) > 0);

    public IEnumerable<(int id, int level)> GetLearned(OwnedHero hero)
        => skills.Select(skill => (skill.id, level: skill.GetLevel(hero))).Where(skill => skill.level > 0);

    /// <summary>The points from the hero's levels that no skill has used yet.</summary>
    public int CountPoints(OwnedHero hero)
    {
        var brought = rulebook.economy.heroes.levels.Take(hero.level - 1).Sum(level => level.treePoints);
        return Math.Max(0, brought - skills.Sum(skill => skill.prices.Take(skill.GetLevel(hero)).Sum()));
    }

    /// <param name="id">The number of its <see cref="HeroPassiveInfo"/>.</param>
    /// <param name="prices">The price of each of its levels, in order.</param>
    internal sealed record Skill(int id, int[] prices, int[] leadsTo)
    {
        /// <summary>The level of this skill that a hero has learned; 0 for none.</summary>
        public int GetLevel(OwnedHero hero) => Math.Min(hero.learned.GetValueOrDefault(id), prices.Length);
    }
}
