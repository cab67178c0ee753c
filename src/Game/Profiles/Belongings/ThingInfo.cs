using KX.Content;
using VL2.Database;

namespace VL2.Profiles;

/// <summary>A trophy. Its description is a little story about it.</summary>
public sealed class ThingInfo : DatabaseServerItemInfo<ThingInfo>
{
    /// <summary>A text about how to win the trophy.</summary>
    public LocalizationKey wayToWin;

    /// <summary>A web page about the trophy, and the caption of the button that opens it.</summary>
    public string? url;
    public LocalizationKey button;

    /// <summary>The feature at which players win the trophy, and before which they don't see it; null if it can be won from the beginning.</summary>
    public FeatureInfo? feature;

    /// <summary>
    /// The feature that players need to win the trophy; null if they need none. Where it never opens, only those who have the trophy see it.
    /// </summary>
    public FeatureInfo? neededFeature;

    /// <summary>Whether players without any trophy see this one as their first goal.</summary>
    public bool isFirst;

    /// <summary>Whether few people have the trophy. Rare trophies shine.</summary>
    public bool isRare;
}
