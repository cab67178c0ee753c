using System.Numerics;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Which parts of the game are open to the player, and which have just been opened.</summary>
public sealed class ProfileFeatures
{
    // Each feature has the bit of its number.
    private ulong known, current, news;
    private bool isKnown;
    private ProfileResponseTO.ClosedFeatureTO[] closed = [];

    /// <summary>Takes over which features are open. Those that the player has from the beginning are no news.</summary>
    /// <returns>Whether anything has changed.</returns>
    public bool SetData(long data, ProfileResponseTO.ClosedFeatureTO[]? closed = null)
    {
        var features = (ulong)data;
        var isChanged = features != current || !(closed ?? []).SequenceEqual(this.closed);
        this.closed = closed ?? [];
        if (isKnown) news = (news | features & ~known) & features;
        known |= features;
        current = features;
        isKnown = true;
        return isChanged;
    }

    public bool HasFeature(FeatureInfo? feature) => feature != null && (current >> feature.clientId & 1) != 0;

    public bool IsOpen(FeatureId feature) => IsOpen(FeatureInfo.Get(feature));

    /// <summary>Whether a feature is open to the player, and not switched off for all.</summary>
    public bool IsOpen(FeatureInfo? feature) => feature is { enabled: true } && HasFeature(feature);

    /// <summary>After how many more matches a feature opens; 0 if it's open, or if nobody knows.</summary>
    public int GetMatchesLeft(FeatureInfo? feature)
        => feature == null ? 0 : Array.Find(closed, other => other.clientId == feature.clientId).matchesLeft;

    /// <summary>The number of a feature that wasn't told yet, which then counts as told; -1 if there is none.</summary>
    public int GetFirstNewFeatures()
    {
        if (news == 0) return -1;
        var number = BitOperations.TrailingZeroCount(news);
        news &= news - 1;
        return number;
    }
}
