using System.Numerics;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Which features the player has unlocked, and which of them are new.</summary>
public sealed class ProfileFeatures
{
    // Bit masks. A feature's id is the number of its bit.
    private ulong known, current, news;
    private bool isKnown;
    private ProfileResponseTO.LockedFeatureTO[] closed = [];

    /// <summary>Applies the unlocked features. Features in the first answer don't count as new.</summary>
    /// <returns>Whether anything has changed.</returns>
    public bool SetData(long data, ProfileResponseTO.LockedFeatureTO[]? closed = null)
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

    /// <summary>Whether the player has unlocked a feature, and it isn't disabled for everybody.</summary>
    public bool IsOpen(FeatureInfo? feature) => feature is { enabled: true } && HasFeature(feature);

    /// <summary>Returns how many more matches the player needs to unlock a feature; 0 if it is unlocked or the number is unknown.</summary>
    /// <param name="withFriends">Whether the player can meet friends. The server may not have answered since this has changed.</param>
    public int GetMatchesLeft(FeatureInfo? feature, bool withFriends = false)
    {
        var found = Array.Find(closed, other => other.clientId == feature?.clientId);
        return withFriends && found.opensForFriends ? 0 : found.matchesLeft;
    }

    /// <summary>Returns the id of a new feature, which then no longer counts as new; -1 if there is none.</summary>
    public int GetFirstNewFeatures()
    {
        if (news == 0) return -1;
        var number = BitOperations.TrailingZeroCount(news);
        news &= news - 1;
        return number;
    }
}
