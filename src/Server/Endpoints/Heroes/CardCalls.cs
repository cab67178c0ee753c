using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Cards grow, and heroes take them along.</summary>
public static class CardCalls
{
    [Endpoint("v/skill/upgrade")]
    public static void LevelUp(Turn turn, CraftSkillTO request)
    {
        var card = GetCard(turn, request.skillId);
        var level = card.GetLevels(turn.economy).FirstOrDefault()
            ?? throw new Refusal(ErrorCode.NOT_AVAILABLE, "No higher level exists");
        if (request.level != card.level + 1 && request.level != card.level)
            throw new Refusal(ErrorCode.VALIDATION, $"The card is on level {card.level}, and levels come one after the other");
        if (card.copies < level.copies) throw new Refusal(ErrorCode.NOT_ENOUGH_MONEY, $"This takes {level.copies} copies");
        turn.Pay(new Price { gold = level.gold });
        card.copies -= level.copies;
        card.level++;
        turn.Grant(new Reward { runes = level.runes });
    }

    [Endpoint("v/hero/skill/equip")]
    public static void TakeAlong(Turn turn, SelectHeroSkillTO request)
    {
        var (hero, slot, card) = (turn.GetHero(request.heroId), GetSlot(request.slot), GetCard(turn, request.skillId).clientId);
        var other = Array.IndexOf(hero.deck, card);
        // whoever puts a card elsewhere has the two change places
        if (other >= 0) hero.deck[other] = hero.deck[slot];
        hero.deck[slot] = card;
    }

    [Endpoint("v/hero/skill/unequip")]
    public static void LeaveAtHome(Turn turn, UnequipHeroSkillTO request) => turn.GetHero(request.heroId).deck[GetSlot(request.slot)] = 0;

    /// <summary>Each hero has one talent so far.</summary>
    [Endpoint("v/hero/talent/select")]
    public static HeroSkillsSelectedTO ChooseTalent(Turn turn, SelectHeroTalentTO request)
    {
        if (request.talentId != 0) throw new Refusal(ErrorCode.NOT_AVAILABLE, "The hero doesn't have this talent");
        return new HeroSkillsSelectedTO { heroId = request.heroId, skills = [.. turn.GetHero(request.heroId).deck.Select(card => (long)card)] };
    }

    private static OwnedCard GetCard(Turn turn, long id)
        => turn.person.cards.Find(card => card.clientId == id)
            ?? throw new Refusal(ErrorCode.NOT_FOUND, "Nobody has given you this card yet");

    /// <param name="slot">From 1.</param>
    private static int GetSlot(int slot)
        => slot is >= 1 and <= OwnedHero.Slots ? slot - 1 : throw new Refusal(ErrorCode.NOT_FOUND, "There is no such slot");
}
