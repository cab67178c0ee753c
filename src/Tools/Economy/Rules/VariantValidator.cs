using Server.Economy;

namespace Tools.Economy.Rules;

/// <summary>A/B tests don't overlap, and have different names.</summary>
internal sealed class VariantValidator : EconomyValidator
{
    protected override void Check()
    {
        foreach (var variant in economy.variants)
        {
            Expect(variant.percent > 0 && economy.variants.Sum(other => other.percent) <= 100, variant,
                "All tests together can't include more than 100 percent of the players", nameof(variant.percent));
            Expect(economy.variants.Count(other => other.name == variant.name) == 1 && !variant.name.Contains('|'), variant,
                "Each test needs a name of its own", nameof(variant.name));
        }
    }
}
