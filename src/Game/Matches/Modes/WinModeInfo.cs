using VL2.Database;
using VL2.Gameplay.Modules.Mods;

namespace VL2.Matches;

/// <summary>How the rules of winning are explained: the description says in one line what to do.</summary>
public sealed class WinModeInfo : DatabaseItemInfo<WinModeInfo>
{
    public ModType modType;

    /// <summary>For maps on which sudden death comes early.</summary>
    public bool suddenDeath;
}
