using VL2.ServerApi;

namespace Server.Economy;

/// <summary>Each feature needs a single line, and can't be used before those on which it depends.</summary>
internal sealed class FeatureValidator : EconomyValidator
{
    protected override void Check()
    {
        foreach (var feature in economy.start.features)
            ExpectUse(economy.start.Find(feature.name) == feature, feature, $"There is another line for {feature.name}, and only the first counts");
        if (economy.start.Find(FeatureId.Forge) is { } forge)
            ExpectUse(!(forge.matches < economy.start.Find(FeatureId.Gear)?.matches), forge,
                "Before the bags open (Gear), nobody can use what the smith makes (Forge)");
    }
}
