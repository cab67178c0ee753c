/*
 * Gathers the heroes a new player starts with, then checks that there are some and that
 * tournaments allow at least one.
 */
using Server.People;

namespace Server.Economy;

/// <summary>New players need a hero, and one who isn't banned from tournaments.</summary>
internal sealed class NewPlayerValidator : EconomyValidator
{
    protected override void Check()
    {
        var joined = economy.heroes.all.Where(hero => hero.HasJoinedAt(1)).Select(hero => hero.clientId);
        // Heroes come from the start reward and from those who have joined at level 1; ids without
        // a hero record don't count.
        int[] first = [.. economy.start.reward.OfType<Hero>().Select(hero => hero.id).Concat(joined).Where(id => records.FindHero(id) != null)];
        Expect(first.Length > 0, economy.heroes, "New players have no hero: at least one needs \"unlockLevel\": 1, and no \"onlyInEvents\"",
            nameof(Heroes.all));
        // An empty list passes, because the check above has already reported it.
        Expect(first.Length == 0 || first.Except(economy.matches.tournament.bannedHeroIds).Any(), economy.matches,
            "New players have no hero for tournaments", nameof(Matches.tournament));
    }
}
