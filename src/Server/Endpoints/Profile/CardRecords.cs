using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Tells the game of somebody's cards. Each is there once, so its kind is its number as well.</summary>
internal static class CardRecords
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
