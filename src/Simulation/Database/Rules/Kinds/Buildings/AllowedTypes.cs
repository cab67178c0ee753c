using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>The player can build only some kinds of buildings.</summary>
public sealed class AllowedTypes : CustomRule
{
    public PointInfo.Type allowedTypes;

    /// <summary>Whatever else the player takes becomes one of them by itself.</summary>
    public bool autoConvertOnCatch;
    public PointInfo.Type convertToType;
    public int convertToLevel = 1;

    public override bool CanConvert(PointInfo point, PointInfo.Type toType) => (allowedTypes & toType) != 0;

    public override void OnCatch(Player newOwner, PointInfo point)
    {
        if (autoConvertOnCatch && (allowedTypes & point.type) == 0) point.upgrade.Convert(convertToType, convertToLevel);
    }
}
