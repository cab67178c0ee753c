using VL2.Features;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Seasons;

/// <summary>Rewards that wait on both roads of the season.</summary>
internal sealed class SeasonFinder : ResourceFinder
{
    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
        => FeaturesManager.IsAvailable(FeatureId.Season) ? FindAmong(SeasonRoads.GetReady(), missing, "Finder|Season", SeasonRoads.TakeAll) : [];
}
