using Server.Economy;

namespace Tools.Economy.Rules;

/// <summary>Heroes can reach all that there is for them, and don't decide matches with other people.</summary>
internal sealed class HeroRule : EconomyRule
{
    private const int MostPercent = 4;

    protected override void Check()
    {
        var heroes = economy.heroes;
        Expect(heroes.all.Any(hero => hero.unlockLevel == 1), heroes, "A new player has no hero", nameof(Heroes.all));
        Expect(heroes.levels[^1].rank <= heroes.road.Length, heroes.levels[^1], "No hero can reach this rank");
        Expect(heroes.tree.nodes * heroes.tree.points.Sum() <= heroes.levels.Sum(level => level.treePoints), heroes.tree,
            "The levels don't give enough points for the whole tree, so a choice could be wrong");
        var advantage = heroes.strength.levelPercent * heroes.levels.Length * heroes.strength.sharedPercent / 100;
        Expect(Math.Round(advantage) <= MostPercent, heroes.strength, $"With other people a level can mean {advantage:0.#}%, and {MostPercent}% are fair");
    }
}
