using System.Numerics;
using VL2.Database;

namespace VL2.Profiles;

/// <summary>Which parts of the game are open to the player, and which have just been opened.</summary>
public sealed class ProfileFeatures
{
    // A feature has the bit of its number.
    private ulong known, current, news;
    private bool isKnown;

    /// <summary>What the player has from the beginning is no news.</summary>
    /// <returns>Whether anything has changed.</returns>
    public bool SetData(long data)
    {
        var features = (ulong)data;
        var isChanged = features != current;
        if (isKnown) news = (news | features & ~known) & features;
        (known, current, isKnown) = (known | features, features, true);
        return isChanged;
    }

    public bool HasFeature(FeatureInfo? feature) => feature != null && (current >> feature.clientId & 1) != 0;

    /// <summary>The number of a feature that wasn't told yet, which then counts as told; -1 if there is none.</summary>
    public int GetFirstNewFeatures()
    {
        if (news == 0) return -1;
        var number = BitOperations.TrailingZeroCount(news);
        news &= news - 1;
        return number;
    }
}
