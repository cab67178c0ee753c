using VL2.Database.Managers;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Matches;

/// <summary>Knows which kinds of matches there are.</summary>
public static class BattleModesManager
{
    /// <summary>None for a kind that only a newer game knows.</summary>
    public static BattleModeInfo? GetInfo(int clientId, int subClientId)
        => DatabaseManager.GetFiltered<BattleModeInfo>(mode => mode.clientId == clientId
            && (mode.subClientId == subClientId || mode.subClientId == 0))
            .MaxBy(mode => mode.subClientId == subClientId);

    public static BattleModeInfo? GetInfo(BattleType type) => DatabaseManager.GetFilteredFirst<BattleModeInfo>(mode => mode.battleType == type);

    public static bool IsLocked(BattleModeInfo mode, LocalUser profile) => FindClosed(mode, profile) != null;

    /// <summary>The part of the game that has to open before somebody can play this.</summary>
    public static FeatureInfo? FindClosed(BattleModeInfo mode, LocalUser profile)
        => Array.Find(mode.requiredFeatures, feature => !profile.features.HasFeature(feature));

    /// <summary>The kind that brings more gold today, if this player can play it.</summary>
    public static BattleModeInfo? FindOfTheDay(LocalUser profile)
        => Array.Find(profile.regimes.group2, regime => regime is { isActive: true, dailyMode: true }) is { clientId: > 0 } regime
            && GetInfo(regime.clientId, regime.customId) is { } info && !IsLocked(info, profile) ? info : null;

    /// <summary>Whether a kind of match opens with this part of the game.</summary>
    public static bool IsBehind(FeatureId feature)
        => DatabaseManager.GetFiltered<BattleModeInfo>(mode => Array.Exists(mode.requiredFeatures, needed => needed.clientId == (int)feature)).Any();
}
