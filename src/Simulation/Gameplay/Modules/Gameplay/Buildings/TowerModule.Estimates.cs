using VL2.Gameplay.Modules.Routes;

namespace VL2.Gameplay.Modules.Gameplay;

public sealed partial class TowerModule
{
    /// <summary>For computer players: how many of a group the tower will probably hit on their way.</summary>
    /// <param name="rowDistance">From one row of the group to the next.</param>
    public int GetUnitsDamageForSpline(int count, Route route, float rowDistance, float unitsSpeed)
    {
        var covered = route.spline.GetTowerCoverageDistance(point.index, range.radius.x);
        if (covered <= 0) return 0;
        var rows = int.Max(0, (count - 1) / battle.parameters.common.unitsInRow);
        var shots = point.owner.customRules.GetTowerFirePerSecond(point.parameters.firePerSecond, point);
        return (int)MathF.Ceiling((rows * rowDistance + covered) / unitsSpeed * shots);
    }
}
