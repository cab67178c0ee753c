using Server.Economy;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Lends a hero the missing levels for the next battle without other people, if the computer players would be much stronger.</summary>
internal static class BorrowedLevels
{
    /// <summary>Describes how strong the computer players are whom this hero would meet, and what it costs to borrow the missing levels.</summary>
    /// <param name="number">The number of the event to which the battle belongs; 0 for none.</param>
    public static OpponentInfoResponseTO FindOpponent(this CallContext context, OwnedHero hero, int number)
    {
        var opponents = context.economy.matches.opponents;
        var isRaised = context.person.borrowedLevels.GetValueOrDefault(hero.clientId) > hero.level; // false once the hero has caught up by itself
        return new()
        {
            boosted = isRaised,
            opponentMaxLevel = opponents.GetHeroLevel(hero.rating),
            raiseLevel = isRaised || IsEqual(context.economy, number) ? 0 : opponents.FindUnfairLevel(hero.level, hero.rating),
            cost = IsFree(context) ? [] : GetRules(context).further!.Show(),
        };
    }

    /// <summary>
    /// Raises a hero to the level of the computer players for one battle, and returns this level. A limited number of uses a day is free.
    /// </summary>
    public static int Raise(this CallContext context, OwnedHero hero)
    {
        var level = context.FindOpponent(hero, number: 0).raiseLevel;
        if (level == 0) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The hero's level is high enough for the opponents");
        if (IsFree(context)) context.person.today.Use(GetRules(context));
        else context.Pay(GetRules(context).further!);
        return context.person.borrowedLevels[hero.clientId] = level;
    }

    /// <summary>To which level a hero is raised for a battle.</summary>
    /// <returns>0 if the hero has borrowed no levels, or if all heroes have the same level in this event.</returns>
    public static int FindBorrowedLevel(this Person person, EconomyData economy, OwnedHero hero, int number)
        => IsEqual(economy, number) ? 0 : person.borrowedLevels.GetValueOrDefault(hero.clientId);

    /// <summary>Called when a battle without other people has begun. Removes the hero's borrowed levels if the battle uses them.</summary>
    public static async Task ReturnLevels(this GameServer server, long id, Matching.HeroChoice hero)
    {
        if ((await server.players.Read(id))?.borrowedLevels.GetValueOrDefault(hero.clientId) != hero.level) return;
        await server.players.Change(id, person => person.borrowedLevels.Remove(hero.clientId));
    }

    private static bool IsEqual(EconomyData economy, int number) => economy.FindEvent(number)?.battle?.isEqual == true;

    private static FreeUses.Use GetRules(CallContext context) => context.economy.freeUses.Find(FreeUse.Levels);

    private static bool IsFree(CallContext context) => context.person.today.CountLeft(GetRules(context)) > 0;
}
