using Server.Economy;
using VL2.Database;
using VL2.Database.Managers;

namespace Tools.Economy.Rules;

/// <summary>The record of each hero must list exactly the events in which players can get the hero.</summary>
internal sealed class HeroEventsValidator : EconomyValidator
{
    protected override void Check()
    {
        foreach (var hero in DatabaseManager.GetFiltered<HeroInfo>())
        {
            var (named, giving) = (hero.unlockInChallenges ?? [], economy.events.Where(rules => Gives(rules, hero.clientId)).ToArray());
            foreach (var rules in giving) Expect(named.Contains(rules.number), rules, $"\"unlockInChallenges\" of {hero.name} lacks {rules.number}");
            foreach (var number in named.Except(giving.Select(rules => rules.number)))
                Expect(false, economy.heroes, $"Event {number}, which {hero.name} names in \"unlockInChallenges\", doesn't give this hero");
        }
    }

    private static bool Gives(Event rules, int hero)
    {
        var (steps, places) = (rules.road?.steps ?? [], rules.graph?.GetPlaces() ?? []);
        return steps.SelectMany(step => new[] { step.free, step.pass }).Concat(places.Select(numberedNode => numberedNode.node.reward))
            .Concat(rules.goods.Select(goods => goods.reward))
            .SelectMany(reward => reward).OfType<Server.People.Hero>().Any(given => given.id == hero);
    }
}
