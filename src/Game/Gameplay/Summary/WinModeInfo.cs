using KX.Content;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Modules.Mods;

namespace VL2.Gameplay.Summary;

/// <summary>Explains one way to win a match.</summary>
public sealed class WinModeInfo : DatabaseItemInfo<WinModeInfo>
{
    public ModType modType;

    /// <summary>Whether this record is for maps on which sudden death comes early.</summary>
    public bool suddenDeath;

    /// <summary>The goal of the maps that this record describes.</summary>
    public MapHeader.Goal goal;

    /// <summary>More about the goal, such as how to read the scores.</summary>
    public LocalizationKey details;

    /// <summary>Whether the match has a score panel that needs an explanation.</summary>
    public bool hasBoard => modType != ModType.Conquest || goal == MapHeader.Goal.HoldOut;

    /// <summary>Whether this record is for all maps without a more specific one.</summary>
    private bool isUsual => !suddenDeath && goal == MapHeader.Goal.Usual;

    /// <summary>Whether this is plain conquest, which needs no explanation.</summary>
    public bool isExpected => modType == ModType.Conquest && isUsual;

    /// <summary>Finds the description of how to win on a map. A time limit is ignored if there is another way to win.</summary>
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

    /// <summary>Whether the record was made for this kind of map. A special goal takes precedence over early sudden death.</summary>
    private bool Fits(MapHeader map) => goal == map.goal && suddenDeath == (map.isMadeForSuddenDeath && goal == MapHeader.Goal.Usual);
}
