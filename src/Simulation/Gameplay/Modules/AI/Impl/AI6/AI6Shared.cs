using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>How computer players give orders, and how fast their units leave.</summary>
public static class AI6Shared
{
    /// <summary>A cautious estimate of how many units leave a building side by side.</summary>
    public const int maxUnitsInOneRow = 6;

    /// <summary>The seconds between two rows of units.</summary>
    public static float GetUnitsRowSpawnTime(Player player)
        => player.battle.parameters.units.rowsOffset / player.strength.GetUnitsSpeed();

    /// <summary>Sends units, unless a blizzard or a foreseeable danger is in the way.</summary>
    public static void InvokeSend(PointInfo sourcePoint, PointInfo targetPoint, int units, AIBase actor)
    {
        if (sourcePoint.battle.environment.weather.GetBlizzardFactor() > 0 && !actor.CanMoveInBlizzard()) return;
        if (sourcePoint.battle.environment.dangers.IsAhead(sourcePoint, targetPoint, units)) return;
        sourcePoint.owner.SendUnits(sourcePoint, targetPoint, units);
    }

    public static void InvokeUpgrade(PointInfo point) => InvokeConvert(point, InputAction.UpgradeToNextLevel);

    public static void InvokeConvert(PointInfo point, InputAction action) => point.owner.UpgradeBuildings([point], action);
}
