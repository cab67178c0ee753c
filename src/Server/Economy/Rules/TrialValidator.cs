namespace Server.Economy;

/// <summary>Trials need a battle, and the first restart of each hero must be free.</summary>
internal sealed class TrialValidator : EconomyValidator
{
    protected override void Check()
    {
        foreach (var rules in economy.events)
        {
            if (rules.trials is not { } trials) continue;
            Expect(rules.battle != null, rules, "An event with trials needs a \"battle\"", nameof(Event.battle));
            Expect(trials.again is [0, _, ..], trials, "The first restart must be free, and later ones need a price", nameof(Trials.again));
            Expect(trials.GetDelay(economy.heroes.all.Length - 1) < rules.days, trials,
                "The event ends before players with all heroes can begin the last trials",
                nameof(Trials.heroesPerDay));
            Expect(trials.victory > 0 && Array.TrueForAll(trials.points, points => points > 0), trials,
                "A bought victory needs a price, and each victory needs points");
        }
    }
}
