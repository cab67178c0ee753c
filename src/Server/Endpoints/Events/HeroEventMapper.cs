using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Tells the client which heroes the player can still win in a running event, and how many more event points each of them takes.</summary>
internal static class HeroEventMapper
{
    /// <summary>If several events offer new heroes, the one that ends first counts. If none does, the record is empty.</summary>
    public static Hero90ResponseTO Of(CallContext context)
    {
        var today = context.person.today.number;
        int[] missing = [.. context.economy.heroes.all.Select(hero => hero.clientId).Where(id => context.person.FindHero(id) == null)];
        var found = from occurrence in context.GetEvents()
                    where missing.Length > 0 && occurrence.GetPhase(today) == ChallengePhase.Active
                    let parts = EventPart.Of(context, occurrence)
                    let heroes = from hero in missing
                                 let points = parts.Min(part => part.CountPointsTo(hero))
                                 where points != null
                                 select new Hero90ResponseTO.Item { heroId = hero, value = points.Value }
                    where heroes.Any()
                    orderby occurrence.GetNextDay(today)
                    select new Hero90ResponseTO
                    {
                        tillSec = Calendar.GetSecondsUntil(occurrence.GetNextDay(today), context.now), heroes = [.. heroes],
                    };
        return found.FirstOrDefault() ?? EmptyRecordFactory.Of<Hero90ResponseTO>();
    }
}
