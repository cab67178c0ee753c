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

    /// <summary>Whether it is meant for all maps that have no other of their own.</summary>
    private bool isUsual => !suddenDeath && goal == MapHeader.Goal.Usual;

    /// <summary>Whether it is what everybody expects who is told nothing.</summary>
    public bool isExpected => modType == ModType.Conquest && isUsual;

    /// <summary>What is to be done on a map to win by these rules. A time limit is named only where it is all there is.</summary>
    public static WinModeInfo Find(ModType modType, MapHeader map)
    {
        if (modType != ModType.TimeMod) modType &= ~ModType.TimeMod;
        var ways = DatabaseManager.GetFiltered<WinModeInfo>(info => (info.modType & modType) != 0);
        return ways.FirstOrDefault(info => info.Fits(map)) ?? ways.FirstOrDefault(info => info.isUsual)
            ?? throw new InvalidOperationException($"There is no record of the rules \"{modType}\"");
    }

    /// <summary>What is to be done to win in one of these ways on any map.</summary>
    public static WinModeInfo[] FindAll(ModType modTypes)
        => DatabaseManager.GetFiltered<WinModeInfo>(info => info.isUsual && (info.modType & modTypes) != 0);

    /// <summary>All ways in which a map can be played, the usual one first.</summary>
    public static WinModeInfo[] FindAll(MapHeader map)
        => [.. Enum.GetValues<ModType>().Where(type => type != ModType.Any && map.HasModType(type)).Select(type => Find(type, map))];

    /// <summary>Whether it is meant for just such maps. A map's own goal says more than that sudden death comes early there.</summary>
    private bool Fits(MapHeader map) => goal == map.goal && suddenDeath == (map.isMadeForSuddenDeath && goal == MapHeader.Goal.Usual);
}
