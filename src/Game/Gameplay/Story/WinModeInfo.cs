using KX.Content;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Modules.Mods;

namespace VL2.Gameplay.Story;

/// <summary>A way to win, as players are told of it: the description says in one line what to do.</summary>
public sealed class WinModeInfo : DatabaseItemInfo<WinModeInfo>
{
    public ModType modType;

    /// <summary>Whether this way to win is meant for maps on which sudden death comes early.</summary>
    public bool suddenDeath;

    /// <summary>The goal of the maps for which this way to win is meant.</summary>
    public MapHeader.Goal goal;

    /// <summary>What the boards of such a match count, and what else one may ask.</summary>
    public LocalizationKey details;

    /// <summary>Whether the match has numbers of its own, on a board that one has to understand.</summary>
    public bool hasBoard => modType != ModType.Conquest || goal == MapHeader.Goal.HoldOut;

    /// <summary>What is to be done on a map to win by these rules. A time limit is named only where it is all there is.</summary>
    public static WinModeInfo Find(ModType modType, MapHeader map)
    {
        if (modType != ModType.TimeMod) modType &= ~ModType.TimeMod;
        return DatabaseManager.GetFilteredFirst<WinModeInfo>(info => (info.modType & modType) != 0 && info.Fits(map))
            ?? throw new InvalidOperationException($"There is no record of the rules \"{modType}\"");
    }

    /// <summary>All ways in which a map can be played, the usual one first.</summary>
    public static WinModeInfo[] FindAll(MapHeader map)
        => [.. Enum.GetValues<ModType>().Where(type => type != ModType.Any && map.HasModType(type)).Select(type => Find(type, map))];

    private bool Fits(MapHeader map)
        => modType != ModType.Conquest || (suddenDeath, goal) == (map.isMadeForSuddenDeath, map.goal);
}
