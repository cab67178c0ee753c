namespace Server.People;

/// <summary>Some levels of a hero bring special rules that help all heroes of the player.</summary>
internal static class HeroBonuses
{
    /// <returns>The id of the special rules that this level brings; 0 if it brings none.</returns>
    public static int GetBonus(this GameServer server, int hero, int level)
    {
        var (place, rest) = Math.DivRem(level, server.economy.heroes.bonusLevels);
        return rest == 0 ? server.records.FindHero(hero)?.sharedModifiers.ElementAtOrDefault(place - 1)?.clientId ?? 0 : 0;
    }

    /// <summary>
    /// The ids of the special rules that the player's heroes have brought so far. If several heroes bring the same rules, their id is listed several
    /// times.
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
