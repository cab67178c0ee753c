using Server.Economy;
using Server.People;

namespace Tools.Economy.Rules;

/// <summary>Rules for the game's own events. Servers may have events that break them.</summary>
internal sealed class FairEventValidator : EconomyValidator
{
    protected override void Check()
    {
        foreach (var rules in economy.events)
        {
            Expect(rules.battle is not { rules: [] } || rules.tournament is { rules: [_, ..] } || rules.ruleGroup != null || rules.boosters != null,
                rules, "What is different in its battle?", nameof(Event.battle));
            Expect(rules.race == null || rules.matches?.passWin is null or 0, rules, "Nobody buys a place in a race", nameof(Event.matches));
            if (rules.trials is not { } trials) continue;
            Expect(rules.battle is { isEqual: true }, rules, "Nobody is ahead in trials: else who tries a hero without levels?",
                nameof(Event.battle));
            Expect(trials.again.Zip(trials.again.Skip(1)).All(pair => pair.First < pair.Second), trials, "Each time costs more",
                nameof(Trials.again));
        }
        foreach (var machine in GetAll<Reels>())
            foreach (var prize in machine.prizes)
                Expect(GetAll<Reward>().Count(other => Shares(other, prize)) == 1, machine, "Nothing else brings the prizes of a machine",
                    nameof(machine.prizes));
    }

    private static bool Shares(Reward one, Reward other)
        => one.OfType<UniqueReward>().Any(thing
            => other.OfType<UniqueReward>().Any(same => same.GetType() == thing.GetType() && same.id == thing.id));
}
