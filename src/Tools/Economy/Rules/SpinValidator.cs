using Server.Economy;

namespace Tools.Economy.Rules;

/// <summary>The quests of a wheel give enough tokens for each number of spins at once, and a spin costs less if more are bought at once.</summary>
internal sealed class SpinValidator : EconomyValidator
{
    protected override void Check()
    {
        foreach (var rules in economy.events)
        {
            if (rules.wheel is not { } wheel) continue;
            var tokens = wheel.groups.Sum(group => group.GetLengths(rules.days - 1, taken: 0).Length * group.tokens);
            foreach (var spin in wheel.spins) Expect(spin.tokens <= tokens, spin, $"All quests together bring only {tokens} tokens");
            foreach (var (one, more) in wheel.spins.Zip(wheel.spins.Skip(1)))
                Expect(more.spins > one.spins && more.tokens * one.spins < one.tokens * more.spins, more,
                    "Each spin must cost less if players buy more at once");
        }
    }
}
