namespace Server.Economy;

/// <summary>All boosters can be cast by everybody, and only where there is a battle for them.</summary>
internal sealed class BoosterRule : EconomyRule
{
    protected override void Check()
    {
        foreach (var card in economy.boosters.cards)
            Expect(records.FindCard(card)?.skill?.skillDescription != null, economy.boosters, $"There is no card {card}", nameof(Boosters.cards));
        foreach (var rules in economy.events.Where(rules => rules.boosters != null))
            Expect(rules.battle != null, rules, "There is no battle for its boosters", nameof(Event.boosters));
    }
}
