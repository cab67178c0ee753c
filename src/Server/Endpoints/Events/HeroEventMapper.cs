using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>
/// Tells the client which heroes the player can still win in running events, how many more event points each of them takes, and how full the chests
/// of these events are.
/// </summary>
internal static class HeroEventMapper
{
    public static Hero90ResponseTO Of(CallContext context)
    {
        var record = FindHeroes(context) ?? EmptyRecordFactory.Of<Hero90ResponseTO>();
        ChestsTO.WinsTO[] chests = [.. context.FindParts<ChestPart>().Select(chest => chest.ShowState()).OfType<ChestsTO.WinsTO>()];
        (record.chest90, record.moreChests) = (chests.FirstOrDefault(), [.. chests.Skip(1)]);
        return record;
    }

    /// <summary>
    /// The record has only one countdown, so it contains the heroes of those events that end first. Null if no event offers a new hero.
    /// </summary>
    private static Hero90ResponseTO? FindHeroes(CallContext context)
    {
        var today = context.person.today.number;
        int[] missing = [.. context.economy.heroes.all.Select(hero => hero.clientId).Where(id => context.person.FindHero(id) == null)];
        var found = from occurrence in context.GetEvents()
                    where missing.Length > 0 && occurrence.GetPhase(today) == ChallengePhase.Active
                    group occurrence by occurrence.GetNextDay(today) into ending
                    orderby ending.Key
                    let parts = ending.SelectMany(occurrence => EventPart.Of(context, occurrence)).ToArray()
                    let heroes = from hero in missing
                                 let points = parts.Min(part => part.CountPointsTo(hero))
                                 where points != null
                                 select new Hero90ResponseTO.Item { heroId = hero, value = points.Value }
                    where heroes.Any()
                    select new Hero90ResponseTO { tillSec = Calendar.GetSecondsUntil(ending.Key, context.now), heroes = [.. heroes] };
        return found.FirstOrDefault();
    }
}
