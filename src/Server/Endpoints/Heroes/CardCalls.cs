using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Calls about cards, talents and boosters.</summary>
public static class CardCalls
{
    public static DropItemResponseTO LevelUp(Turn turn, CraftSkillTO request)
    {
        var card = GetCard(turn, request.skillId);
        var level = card.GetLevels(turn.economy).FirstOrDefault()
            ?? throw new Refusal(ErrorCode.NOT_AVAILABLE, "No higher level exists");
        if (request.level != card.level + 1 && request.level != card.level)
            throw new Refusal(ErrorCode.VALIDATION, $"The card is on level {card.level}, and levels come one after the other");
        if (card.copies < level.copies) throw new Refusal(ErrorCode.NOT_ENOUGH_MONEY, $"This takes {level.copies} copies");
        turn.Pay([new Gold { count = level.gold }]);
        card.copies -= level.copies;
        card.level++;
        return turn.Grant([new Runes { count = level.runes }]);
    }

    public static void TakeAlong(Turn turn, SelectHeroSkillTO request)
    {
        var (hero, slot, records) = (turn.GetHero(request.heroId), GetSlot(request.slot), turn.server.records);
        var card = hero.FindOwnCard(records, request.skillId) ?? records.FindCard(GetCard(turn, request.skillId).clientId);
        if (card == null || !hero.Fits(records, card, slot))
            throw new Refusal(ErrorCode.NOT_AVAILABLE, "The card doesn't fit into this slot");
        Put(turn, hero, slot, card.clientId);
    }

    /// <summary>Takes a card out of a slot. The hero's own card returns to it.</summary>
    public static void LeaveAtHome(Turn turn, UnequipHeroSkillTO request)
        => Put(turn, turn.GetHero(request.heroId), GetSlot(request.slot), card: 0);

    public static HeroSkillsSelectedTO ChooseTalent(Turn turn, SelectHeroTalentTO request)
    {
        var hero = turn.GetHero(request.heroId);
        if (hero.GetTalent(turn.server.records, request.talentId) == null)
            throw new Refusal(ErrorCode.NOT_AVAILABLE, "The hero doesn't have this talent");
        hero.talent = request.talentId;
        return new HeroSkillsSelectedTO
        {
            heroId = request.heroId, talentId = hero.talent, skills = [.. hero.GetChosenCards(turn.server.records).Select(card => (long)card)],
        };
    }

    public static void BuyBooster(Turn turn, ReplenishBoosterRequestTO request)
    {
        var part = BoostersPart.Find(turn) ?? throw new Refusal(ErrorCode.NOT_AVAILABLE, "No event has boosters now");
        part.Buy(request.boosterId);
    }

    /// <summary>Puts a card into a slot. A hero can't have the same card twice, even if it fits several slots.</summary>
    private static void Put(Turn turn, OwnedHero hero, int slot, int card)
    {
        hero.deck[slot] = card;
        var cards = hero.GetCards(turn.server.records);
        if (cards[slot] != 0 && cards.Count(other => other == cards[slot]) > 1)
            throw new Refusal(ErrorCode.NOT_AVAILABLE, "The card lies in another slot");
    }

    private static OwnedCard GetCard(Turn turn, long id)
        => turn.person.cards.Find(card => card.clientId == id)
            ?? throw new Refusal(ErrorCode.NOT_FOUND, "Nobody has given you this card yet");

    /// <param name="slot">From 1.</param>
    private static int GetSlot(int slot)
        => slot is >= 1 and <= OwnedHero.Slots ? slot - 1 : throw new Refusal(ErrorCode.NOT_FOUND, "There is no such slot");
}
