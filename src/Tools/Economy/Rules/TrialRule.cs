using Server.Economy;

namespace Tools.Economy.Rules;

/// <summary>Whoever loses a trial can begin anew at once, without paying.</summary>
internal sealed class TrialRule : EconomyRule
{
    protected override void Check()
    {
        foreach (var rules in economy.events)
        {
            if (rules.trials is not { } trials) continue;
            Expect(rules.battle is { isEqual: true }, rules, "Trials need a battle in which nobody is ahead: else who tries a hero without levels?",
                nameof(Event.battle));
            Expect(trials.again is [0, _, ..], trials, "The first time is free, and later ones have a price", nameof(Trials.again));
            Expect(trials.again.Zip(trials.again.Skip(1)).All(pair => pair.First < pair.Second), trials, "Each time costs more",
                nameof(Trials.again));
            Expect(trials.GetDelay(economy.heroes.all.Length - 1) < rules.days, trials, "Who has all heroes never sees the last ones begin",
                nameof(Trials.heroesPerDay));
            Expect(trials.victory > 0 && Array.TrueForAll(trials.points, points => points > 0), trials,
                "What counts as a victory has a price, and brings something");
        }
    }
}
