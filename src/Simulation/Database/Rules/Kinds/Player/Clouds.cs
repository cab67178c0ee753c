using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>The player sees how many are in a building though it is a secret, or doesn't see it though it is none.</summary>
public sealed class Clouds : CustomRule
{
    public Type types;

    public override bool IsHideClouds(Player viewer, PointInfo point)
        => point.owner.info.isNeutral ? (types & Type.HideNeutral) != 0 : point.owner == viewer && (types & Type.HidePlayer) != 0;

    public override bool IsShowClouds(Player viewer, PointInfo point) => point.owner != viewer && (types & Type.ShowEnemy) != 0;

    [Flags]
    public enum Type
    {
        None = 0,
        HideNeutral = 1,
        HidePlayer = 2,
        ShowEnemy = 4,
    }
}
