using VL2.Database;
using VL2.Database.Managers;
using VL2.ServerApi;
using VL2.UI.Popups;

namespace VL2.Profiles;

/// <summary>A feature of the game that players unlock. Its <c>clientId</c> is the number of its bit in the profile.</summary>
public sealed class FeatureInfo : DatabaseServerItemInfo<FeatureInfo>
{
    public InfoPopupSourceInfo? lockedPopupInfo;
    public InfoPopupSourceInfo? unlockedPopupInfo;
    public bool enabled;

    /// <summary>Whether a badge on the button to the feature is enough to announce it.</summary>
    public bool hasSign;

    /// <summary>Whether the game doesn't announce the feature when it is unlocked.</summary>
    public bool consumable;

    /// <summary>Returns the record of a feature; null if this version of the game doesn't know it.</summary>
    public static FeatureInfo? Get(FeatureId id) => DatabaseManager.GetFilteredFirst<FeatureInfo>(feature => feature.clientId == (int)id);
}
