using VL2.Database;
using VL2.Database.Managers;
using VL2.ServerApi;
using VL2.UI.Popups;

namespace VL2.Profiles;

/// <summary>A part of the game that players unlock on their way. Its <c>clientId</c>, from 0 to 31, is its number in the profile.</summary>
public sealed class FeatureInfo : DatabaseServerItemInfo<FeatureInfo>
{
    public InfoPopupSourceInfo? lockedPopupInfo;
    public InfoPopupSourceInfo? unlockedPopupInfo;
    public bool enabled;

    /// <summary>Whether a sign on the way to the feature is enough to tell that it is new.</summary>
    public bool hasSign;

    /// <summary>Whether playing uses the feature up. Nobody is told that it is there.</summary>
    public bool consumable;

    /// <summary>The record of a feature; null for one that only a newer game knows.</summary>
    public static FeatureInfo? Get(FeatureId id) => DatabaseManager.GetFilteredFirst<FeatureInfo>(feature => feature.clientId == (int)id);
}
