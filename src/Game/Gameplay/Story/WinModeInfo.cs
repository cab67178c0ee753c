using KX.Content;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Modules.Mods;

namespace VL2.Gameplay.Story;

/// <summary>The description of a way to win: what to do, in one line.</summary>
public sealed class WinModeInfo : DatabaseItemInfo<WinModeInfo>
{
    public ModType modType;

    /// <summary>Whether this record is for maps on which sudden death comes early.</summary>
    public bool suddenDeath;

    /// <summary>The goal of the maps for which this record is.</summary>
    public MapHeader.Goal goal;

    /// <summary>Explains the scores, and other details.</summary>
    public LocalizationKey details;

    /// <summary>Whether the match has a score panel that needs an explanation.</summary>
    public bool hasBoard => modType != ModType.Conquest || goal == MapHeader.Goal.HoldOut;

    /// <summary>Whether this record is for all maps without a more specific one.</summary>
    private bool isUsual => !suddenDeath && goal == MapHeader.Goal.Usual;

    /// <summary>Whether this is what players expect without an explanation.</summary>
    public bool isExpected => modType == ModType.Conquest && isUsual;

    /// <summary>How to win on a map by these rules. A time limit is only mentioned if there is no other rule.</summary>
    public static WinModeInfo Find(ModType modType, MapHeader map)
    {
        if (modType != ModType.TimeMod) modType &= ~ModType.TimeMod;
        var ways = DatabaseManager.GetFiltered<WinModeInfo>(info => (info.modType & modType) != 0);
        return ways.FirstOrDefault(info => info.Fits(map)) ?? ways.FirstOrDefault(info => info.isUsual)
            ?? throw new InvalidOperationException($"There is no record of the rules \"{modType}\"");
    }

    /// <summary>The general descriptions for these ways to win.</summary>
    public static WinModeInfo[] FindAll(ModType modTypes)
        => DatabaseManager.GetFiltered<WinModeInfo>(info => info.isUsual && (info.modType & modTypes) != 0);

    /// <summary>All ways in which a map can be played, the default one first.</summary>
    public static WinModeInfo[] FindAll(MapHeader map)
        => [.. Enum.GetValues<ModType>().Where(type => type != ModType.Any && map.HasModType(type)).Select(type => Find(type, map))];

    /// <summary>Whether the record is for exactly this kind of map. A goal of the map takes precedence over early sudden death.</summary>
    private bool Fits(MapHeader map) => goal == map.goal && suddenDeath == (map.isMadeForSuddenDeath && goal == MapHeader.Goal.Usual);
}
