using KX.Content;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Features;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Matches;

/// <summary>Finds match types and their records.</summary>
public static class BattleModesManager
{
    /// <summary>Returns the record of a match type, or null if this version of the game doesn't know it.</summary>
    public static BattleModeInfo? GetInfo(int clientId, int subClientId)
        => DatabaseManager
            .GetFiltered<BattleModeInfo>(mode => mode.clientId == clientId && (mode.subClientId == subClientId || mode.subClientId == 0))
            .MaxBy(mode => mode.subClientId == subClientId);

    public static BattleModeInfo? GetInfo(BattleType type) => DatabaseManager.GetFilteredFirst<BattleModeInfo>(mode => mode.battleType == type);

    public static bool IsLocked(BattleModeInfo mode, LocalUser profile) => FindLockedFeature(mode, profile) != null;

    /// <summary>Returns the first feature that the player still has to unlock for this match type; null if there is none.</summary>
    public static FeatureInfo? FindLockedFeature(BattleModeInfo mode, LocalUser profile)
        => Array.Find(mode.requiredFeatures, feature => !profile.features.HasFeature(feature));

    /// <summary>Returns the match type that brings extra gold today; null if there is none that the player can play.</summary>
    public static BattleModeInfo? FindOfTheDay(LocalUser profile)
        => Array.Find(profile.regimes.group2, regime => regime is { isActive: true, dailyMode: true }) is { clientId: > 0 } regime
            && GetInfo(regime.clientId, regime.customId) is { } info && !IsLocked(info, profile) ? info : null;

    /// <summary>Returns the newly unlocked features that give access to match types and are announced only by a badge.</summary>
    public static FeatureInfo[] FindNew() => [.. DatabaseManager.GetFiltered<BattleModeInfo>().SelectMany(mode => mode.requiredFeatures).Distinct()
        .Where(feature => feature.hasSign && FeaturesManager.IsNew(feature))];

    /// <summary>Whether a match type requires this feature.</summary>
    public static bool IsRequired(FeatureId feature)
        => DatabaseManager.GetFiltered<BattleModeInfo>(mode => Array.Exists(mode.requiredFeatures, needed => needed.clientId == (int)feature)).Any();
}

/// <summary>A match type. The game server decides which match types are available today.</summary>
public sealed class BattleModeInfo : DatabaseServerItemInfo<BattleModeInfo>
{
    /// <summary>
    /// The id of the variant to which this record applies, such as the number of an event; 0 for all variants without a record of their own.
    /// </summary>
    public int subClientId;
    public BattleType battleType;

    /// <summary>The caption of the button that starts the match.</summary>
    public LocalizationKey battleButtonKey = "Match|Play";

    /// <summary>Whether selecting this match type also starts a match or opens the window for it, without another press of the main button.</summary>
    public bool openTargetWindow;

    /// <summary>The features that the player needs for this match type.</summary>
    public FeatureInfo[] requiredFeatures = [];

    /// <summary>The size of the match type's tile.</summary>
    public Size visualSize = Size.Small;
    public Poster poster = new();

    /// <summary>The key of the free reward for selecting this match type for the first time.</summary>
    public string placement => $"{GiftOccasions.Mode}{clientId}";

    public enum Size
    {
        Large,
        Small,
    }
}

/// <summary>The selected match type.</summary>
/// <param name="clientId">The client id of the match type's record.</param>
/// <param name="subClientId">The id of a variant of this type, such as the number of an event.</param>
/// <param name="openTargetWindow">
/// Whether selecting the match type also starts a match or opens the window for it, without another press of the main button.
/// </param>
public readonly record struct BattleTypeSelection(int clientId, int subClientId = 0, bool openTargetWindow = false);
