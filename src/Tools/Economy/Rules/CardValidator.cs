using Server.Economy;
using VL2.Database;
using VL2.Database.Managers;

namespace Tools.Economy.Rules;

/// <summary>Each card is listed only once in the economy. Its hero exists, and its rarity and number of levels match the card's record.</summary>
internal sealed class CardValidator : EconomyValidator
{
    protected override void Check()
    {
        var (heroes, cards) = (economy.heroes.all, economy.cards);
        foreach (var card in cards.all)
        {
            Expect(card.hero == 0 || heroes.Any(hero => hero.clientId == card.hero), card, $"There is no hero {card.hero}");
            Expect(cards.all.First(other => other.clientId == card.clientId) == card, card, $"There are two lines for {card.clientId}");
            if (DatabaseManager.GetFilteredFirst<HeroEquipSkillHeader>(header => header.clientId == card.clientId) is not { } record) continue;
            Expect(card.rarity == record.rarity, card, $"{record.name} is {record.rarity}");
            var (sold, made) = (cards.GetLevels(card.clientId).Length + 1, record.levels?.Length);
            Expect(sold == made, card, $"{record.name} has {made} levels, and {sold} are for sale");
        }
    }
}
