namespace Server.People;

/// <summary>Some levels of a hero bring special rules that help all heroes of the player.</summary>
internal static class HeroBonuses
{
    /// <returns>The number of the rules; 0 for a level that brings none.</returns>
    public static int GetBonus(this GameServer server, int hero, int level)
    {
        var (place, rest) = Math.DivRem(level, server.economy.heroes.bonusLevels);
        return rest == 0 ? server.records.FindHero(hero)?.sharedModifiers.ElementAtOrDefault(place - 1)?.clientId ?? 0 : 0;
    }

    /// <summary>
    /// The special rules that all of the player's heroes bring. If two heroes bring the same, it is listed twice and helps twice as much.
    /// </summary>
    public static int[] GetBonuses(this GameServer server, Person person) =>
    [
        .. from hero in person.heroes
           from level in Enumerable.Range(1, hero.level)
           let bonus = server.GetBonus(hero.clientId, level)
           where bonus != 0
           select bonus,
    ];
}
