using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Matches;

/// <summary>Knows which kinds of matches there are, and by which rules they are won.</summary>
public static class BattleModesManager
{
    /// <summary>None for a kind that only a newer game knows.</summary>
    public static BattleModeInfo? GetInfo(int clientId, int subClientId)
        => DatabaseManager.GetFiltered<BattleModeInfo>(mode => mode.clientId == clientId && (mode.subClientId == subClientId || mode.subClientId == 0))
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

    /// <summary>What is to be done on a map to win by these rules. A time limit is named only where it is all there is.</summary>
    public static WinModeInfo GetInfo(ModType modType, MapHeader map)
    {
        if (modType != ModType.TimeMod) modType &= ~ModType.TimeMod;
        return DatabaseManager.GetFilteredFirst<WinModeInfo>(info => (info.modType & modType) != 0 && info.suddenDeath == HasEarlyEnd(info, map))
            ?? throw new InvalidOperationException($"There is no record of the rules \"{modType}\"");
    }

    /// <summary>All ways in which a map can be played, the usual one first.</summary>
    public static WinModeInfo[] GetInfos(MapHeader map)
        => [.. Enum.GetValues<ModType>().Where(type => type != ModType.Any && map.HasModType(type)).Select(type => GetInfo(type, map))];

    private static bool HasEarlyEnd(WinModeInfo info, MapHeader map) => info.modType == ModType.Conquest && map.suddenDeathTick > 0;
}
