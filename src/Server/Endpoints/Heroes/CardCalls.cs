using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Calls about cards, talents and boosters.</summary>
public static class CardCalls
{
    public static DropItemResponseTO LevelUp(CallContext context, CraftSkillTO request)
    {
        var card = GetCard(context, request.skillId);
        var level = card.GetLevels(context.economy).FirstOrDefault() ?? throw new RefusedException(ErrorCode.NOT_AVAILABLE, "No higher level exists");
        if (request.level != card.level + 1 && request.level != card.level)
            throw new RefusedException(ErrorCode.VALIDATION, $"The card is on level {card.level}, and levels come one after the other");
        if (card.copies < level.copies) throw new RefusedException(ErrorCode.NOT_ENOUGH_MONEY, $"This takes {level.copies} copies");
        context.Pay([new Gold { count = level.gold }]);
        card.copies -= level.copies;
        card.level++;
        return context.Grant([new Runes { count = level.runes }]);
    }

    public static void Equip(CallContext context, SelectHeroSkillTO request)
    {
        var (hero, slot, records) = (context.GetHero(request.heroId), GetSlot(request.slot), context.server.records);
        var card = hero.FindOwnCard(records, request.skillId) ?? records.FindCard(GetCard(context, request.skillId).clientId);
        if (card == null || !hero.Fits(records, card, slot))
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The card doesn't fit into this slot");
        Put(context, hero, slot, card.clientId);
    }

    /// <summary>Takes a card out of a slot. The hero's own card returns to it.</summary>
    public static void Unequip(CallContext context, UnequipHeroSkillTO request)
        => Put(context, context.GetHero(request.heroId), GetSlot(request.slot), card: 0);

    public static HeroSkillsSelectedTO ChooseTalent(CallContext context, SelectHeroTalentTO request)
    {
        var hero = context.GetHero(request.heroId);
        if (hero.GetTalent(context.server.records, request.talentId) == null)
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The hero doesn't have this talent");
        hero.talent = request.talentId;
        return new HeroSkillsSelectedTO
        {
            heroId = request.heroId, talentId = hero.talent, skills = [.. hero.GetChosenCards(context.server.records).Select(card => (long)card)],
        };
    }

    public static void BuyBooster(CallContext context, ReplenishBoosterRequestTO request)
    {
        var part = BoostersPart.Find(context) ?? throw new RefusedException(ErrorCode.NOT_AVAILABLE, "No event has boosters now");
        part.Buy(request.boosterId);
    }

    /// <summary>Puts a card into a slot. A hero can't have the same card twice, even if it fits several slots.</summary>
    private static void Put(CallContext context, OwnedHero hero, int slot, int card)
    {
        hero.deck[slot] = card;
        var cards = hero.GetCards(context.server.records);
        if (cards[slot] != 0 && cards.Count(other => other == cards[slot]) > 1)
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The card is already in another slot");
    }

    private static OwnedCard GetCard(CallContext context, long id)
        => context.person.cards.Find(card => card.clientId == id)
            ?? throw new RefusedException(ErrorCode.NOT_FOUND, "The player doesn't have this card");

    /// <param name="slot">From 1.</param>
    private static int GetSlot(int slot)
        => slot is >= 1 and <= OwnedHero.Slots ? slot - 1 : throw new RefusedException(ErrorCode.NOT_FOUND, "There is no such slot");
}
