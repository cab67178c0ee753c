namespace VL2.Gameplay.Modules.Gameplay;

public sealed partial class PointInfo
{
    public bool HasAllowFlag(AllowType flags) => (values.allowFlags & flags) != 0;

    public void EnableAllowFlags(AllowType flags) => values.allowFlags |= flags;

    public void DisableAllowFlags(AllowType flags) => values.allowFlags &= ~flags;

    /// <summary>What may be done with a building. Lessons and skills forbid some of it.</summary>
    [Flags]
    public enum AllowType
    {
        None = 0,
        MoveUnitsIn = 1,
        MoveUnitsOut = 2,
        ShowUpgradeMenu = 4,
        Convert = 8,
        Upgrade = 16,
        UseSkills = 32,
        ShowFlames = 64,
        ShowValue = 128,
        All = 255,
    }
}
