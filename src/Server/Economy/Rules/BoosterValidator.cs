namespace Server.Economy;

/// <summary>All boosters must be cards that can be cast, and an event with boosters needs a battle.</summary>
internal sealed class BoosterValidator : EconomyValidator
{
    protected override void Check()
    {
        foreach (var card in economy.boosters.cards)
            Expect(records.FindCard(card)?.skill?.skillDescription != null, economy.boosters, $"There is no card {card}", nameof(Boosters.cards));
        foreach (var rules in economy.events.Where(rules => rules.boosters != null))
            Expect(rules.battle != null, rules, "An event with boosters needs a \"battle\"", nameof(Event.boosters));
    }
}
