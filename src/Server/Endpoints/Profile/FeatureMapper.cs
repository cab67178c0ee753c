using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Tells the client which features are open to the player, and how many more matches it takes to open each of the others.</summary>
internal static class FeatureMapper
{
    public static void Fill(CallContext context, ProfileResponseTO profile)
    {
        var features = context.economy.start.features.DistinctBy(feature => feature.name).ToLookup(feature => context.CountMatchesTo(feature) <= 0);
        profile.features = features[true].Aggregate(0L, (open, feature) => open | 1L << (int)feature.name);
        profile.closedFeatures = [.. features[false].Select(feature => new ProfileResponseTO.LockedFeatureTO
        {
            clientId = (int)feature.name, matchesLeft = context.CountMatchesTo(feature), opensForFriends = feature.OpensForFriends(),
        })];
    }
}
