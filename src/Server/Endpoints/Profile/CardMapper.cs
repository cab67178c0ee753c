using Server.Economy;
using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.ProfileResponseTO;

namespace Server.Endpoints;

/// <summary>Describes the player's cards to the client. Copies of a card are only counted, so the number of its kind is also its id.</summary>
internal static class CardMapper
{
    public static ProfileResponseTO.UserSkillTO Of(EconomyData economy, OwnedCard card) => new()
    {
        id = card.clientId,
        clientId = card.clientId,
        level = card.level,
        cards = card.copies,
        price = card.GetLevels(economy).FirstOrDefault() is { } next
            ? new CostTO { currency = new CurrencyTO(Currency.Gold, next.gold) }
            : new CostTO(),
    };
}

/// <summary>Tells the client which boosters aren't used up by battles.</summary>
internal static class BoosterMapper
{
    public static void Fill(CallContext context, ProfileResponseTO profile)
    {
        var (today, part) = (context.person.today.number, BoostersPart.Find(context));
        profile.dailyBoosters = new()
        {
            remainingSeconds = part == null ? 0 : Calendar.GetSecondsUntil(today + 1, context.now), skills = part == null ? [] : [part.ofToday],
        };
        profile.immunityBoosters = new()
        {
            boosters = [.. (part?.fresh ?? []).Select(card => new ImmunityBoostersTO.ImmunityBoosterTO
            {
                boosterId = card.Key, immunitySeconds = (int)((card.Value - context.now) / 1000),
            })],
        };
    }
}
