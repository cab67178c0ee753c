using Server.Economy;
using Server.People;

namespace Tools.Economy.Rules;

/// <summary>Rules for the game's own events. Servers may have events that break them.</summary>
internal sealed class BuiltInEventValidator : EconomyValidator
{
    protected override void Check()
    {
        foreach (var rules in economy.events)
        {
            Expect(rules.battle is not { rules: [] } || rules.tournament is { rules: [_, ..] } || rules.ruleGroup != null || rules.boosters != null,
                rules, "Its battle needs special rules or boosters", nameof(Event.battle));
            Expect(rules.race == null || rules.matches?.passWin is null or 0, rules, "A race can't have \"passWin\"", nameof(Event.matches));
            if (rules.trials is not { } trials) continue;
            Expect(rules.battle is { isEqual: true }, rules, "The battle of trials needs \"isEqual\", so that players can try heroes without levels",
                nameof(Event.battle));
            Expect(trials.again.Zip(trials.again.Skip(1)).All(pair => pair.First < pair.Second), trials,
                "Each restart must cost more than the one before",
                nameof(Trials.again));
        }
        foreach (var machine in GetAll<SlotMachine>())
            foreach (var prize in machine.prizes)
                Expect(GetAll<Reward>().Count(other => Shares(other, prize)) == 1, machine, "The prizes of a slot machine can't be rewards elsewhere",
                    nameof(machine.prizes));
    }

    private static bool Shares(Reward one, Reward other)
        => one.OfType<UniqueReward>().Any(thing
            => other.OfType<UniqueReward>().Any(same => same.GetType() == thing.GetType() && same.id == thing.id));
}
