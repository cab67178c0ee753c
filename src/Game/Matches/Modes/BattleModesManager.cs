using KX.Content;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Features;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Matches;

/// <summary>Knows which kinds of matches there are.</summary>
public static class BattleModesManager
{
    /// <summary>The record of a kind; null for one that only a newer game knows.</summary>
    public static BattleModeInfo? GetInfo(int clientId, int subClientId)
        => DatabaseManager
            .GetFiltered<BattleModeInfo>(mode => mode.clientId == clientId && (mode.subClientId == subClientId || mode.subClientId == 0))
            .MaxBy(mode => mode.subClientId == subClientId);

    public static BattleModeInfo? GetInfo(BattleType type) => DatabaseManager.GetFilteredFirst<BattleModeInfo>(mode => mode.battleType == type);

    public static bool IsLocked(BattleModeInfo mode, LocalUser profile) => FindClosed(mode, profile) != null;

    /// <summary>The part of the game that has to open before somebody can play matches of this kind; null if all are open.</summary>
    public static FeatureInfo? FindClosed(BattleModeInfo mode, LocalUser profile)
        => Array.Find(mode.requiredFeatures, feature => !profile.features.HasFeature(feature));

    /// <summary>The kind that brings more gold today, if this player can play it.</summary>
    public static BattleModeInfo? FindOfTheDay(LocalUser profile)
        => Array.Find(profile.regimes.group2, regime => regime is { isActive: true, dailyMode: true }) is { clientId: > 0 } regime
            && GetInfo(regime.clientId, regime.customId) is { } info && !IsLocked(info, profile) ? info : null;

    /// <summary>The parts of the game that have brought new kinds, as long as the player hasn't looked at these.</summary>
    public static FeatureInfo[] FindNew() => [.. DatabaseManager.GetFiltered<BattleModeInfo>().SelectMany(mode => mode.requiredFeatures).Distinct()
        .Where(feature => feature.hasSign && FeaturesManager.IsNew(feature))];

    /// <summary>Whether a kind of match opens with this part of the game.</summary>
    public static bool IsBehind(FeatureId feature)
        => DatabaseManager.GetFiltered<BattleModeInfo>(mode => Array.Exists(mode.requiredFeatures, needed => needed.clientId == (int)feature)).Any();
}

/// <summary>A kind of match to choose. The game server says which of them there are today.</summary>
public sealed class BattleModeInfo : DatabaseServerItemInfo<BattleModeInfo>
{
    /// <summary>The number of one of several of this kind, such as a campaign; 0 for all that have no record of their own.</summary>
    public int subClientId;
    public BattleType battleType;

    /// <summary>The text of the button that begins the match.</summary>
    public LocalizationKey battleButtonKey = "Match|Play";

    /// <summary>Whether the match begins as soon as this kind is chosen.</summary>
    public bool openTargetWindow;

    /// <summary>The parts of the game that have to be open before somebody can play it.</summary>
    public FeatureInfo[] requiredFeatures = [];

    /// <summary>The size of its tile among the others.</summary>
    public Size visualSize = Size.Small;
    public Poster poster = new();

    /// <summary>The place of the game where something waits for whoever looks at this kind for the first time.</summary>
    public string placement => $"{Placements.Mode}{clientId}";

    public enum Size
    {
        Large,
        Small,
    }
}

/// <summary>The kind of match that the player wants.</summary>
/// <param name="clientId">The number of its record; 0 as long as nothing is chosen.</param>
/// <param name="subClientId">The number of one of several of that kind, such as a campaign.</param>
/// <param name="openTargetWindow">Whether the match begins as soon as this kind is chosen.</param>
public readonly record struct BattleTypeSelection(int clientId, int subClientId = 0, bool openTargetWindow = false);
