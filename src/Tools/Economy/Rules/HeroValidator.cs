using Server.Economy;
using VL2.Database;
using VL2.Database.Managers;

namespace Tools.Economy.Rules;

/// <summary>
/// Heroes must be able to reach the highest level and complete their skill tree. Between players, levels may give only a small advantage.
/// </summary>
internal sealed class HeroValidator : EconomyValidator
{
    private const int MaxPercent = 2;

    protected override void Check()
    {
        var heroes = economy.heroes;
        Expect(heroes.levels[^1].rank <= heroes.road.Length, heroes.levels[^1], "No hero can reach this rank");
        var difference = (int)MathF.Round(heroes.levels.Length * heroes.strength.sharedPercent / 100);
        var advantage = 100 * (DatabaseManager.GetFiltered<HeroesGameplayParameters>().First().GetItem(difference).factor - 1);
        Expect(MathF.Round(advantage) <= MaxPercent, heroes.strength,
            $"Against other players levels can give an advantage of {advantage:0.#}%, and {MaxPercent}% are allowed");
        foreach (var hero in DatabaseManager.GetFiltered<HeroInfo>(info => heroes.all.Any(hero => hero.clientId == info.clientId))) CheckTree(hero);
    }

    private void CheckTree(HeroInfo hero)
    {
        var heroes = economy.heroes;
        var skills = (hero.heroPassiveGraph?.grid.items ?? []).Where(node => !node.IsEmpty())
            .Select(node => DatabaseManager.GetFilteredFirst<HeroPassiveInfo>(info => info.clientId == node.tag)).OfType<HeroPassiveInfo>().ToArray();
        foreach (var skill in skills)
            Expect(skill.maxLevel <= heroes.tree.Length, heroes,
                $"{skill.name} has {skill.maxLevel} levels, and only {heroes.tree.Length} have a price", nameof(Heroes.tree));
        var (needed, given) = (skills.Sum(skill => heroes.tree.Take(skill.maxLevel).Sum()), heroes.levels.Sum(level => level.treePoints));
        Expect(needed <= given, heroes, $"{hero.name} needs {needed} points for the whole tree, and players get only {given}", nameof(Heroes.tree));
    }
}
