/*
 * Compares the feature list in use with the lines read from the tables, then looks for repeated
 * names and for a forge that opens too early.
 */
using VL2.ServerApi;

namespace Server.Economy;

/// <summary>Each feature needs a line, and only one, and can't be used before those on which it depends.</summary>
internal sealed class FeatureValidator : EconomyValidator
{
    protected override void Check()
    {
        var missing = economy.start.features.Except(GetAll<Start.Feature>()).Where(feature => feature.neverOpens).Select(feature => feature.name);
        ExpectUse(!missing.Any(), economy.start, $"These features aren't in the list, so they stay closed: {string.Join(", ", missing)}");
        foreach (var feature in economy.start.features)
            ExpectUse(economy.start.Find(feature.name) == feature, feature, $"There is another line for {feature.name}, and only the first counts");
        if (economy.start.Find(FeatureId.Forge) is { } forge)
            ExpectUse(!(forge.matches < economy.start.Find(FeatureId.Gear)?.matches), forge,
                "Before the bags open (Gear), nobody can use what the smith makes (Forge)");
    }
}
