using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>Some buildings don't get beyond a level.</summary>
public sealed class MaxUpgrade : CustomRule
{
    public PointInfo.Type types;
    public int maxLevel;

    public override bool CanUpgrade(PointInfo point) => (types & point.type) == 0 || point.level < maxLevel;
}
