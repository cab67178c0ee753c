namespace Server.Economy;

/// <summary>Trials need a battle, and the first restart of each hero must be free.</summary>
internal sealed class TrialValidator : EconomyValidator
{
    protected override void Check()
    {
        foreach (var rules in economy.events)
        {
            if (rules.trials is not { } trials) continue;
            Expect(rules.battle != null, rules, "There is no battle for its trials", nameof(Event.battle));
            Expect(trials.again is [0, _, ..], trials, "The first time is free, and later ones have a price", nameof(Trials.again));
            Expect(trials.GetDelay(economy.heroes.all.Length - 1) < rules.days, trials, "Players who have all heroes never see the last ones begin",
                nameof(Trials.heroesPerDay));
            Expect(trials.victory > 0 && Array.TrueForAll(trials.points, points => points > 0), trials,
                "What counts as a victory has a price, and brings something");
        }
    }
}
