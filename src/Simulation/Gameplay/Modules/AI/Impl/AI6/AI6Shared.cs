using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>How computer players give commands, and how their units then leave.</summary>
public static class AI6Shared
{
    /// <summary>A cautious guess at how many leave a building side by side.</summary>
    public const int maxUnitsInOneRow = 6;

    /// <summary>The seconds from one row to the next.</summary>
    public static float GetUnitsRowSpawnTime(Player player)
        => player.battle.parameters.units.rowsOffset / player.strength.GetUnitsSpeed();

    /// <summary>
    /// Sends units, but not through a snowstorm that they can't bear, nor into what the player sees coming: then they are sent later.
    /// </summary>
    public static void InvokeSend(PointInfo sourcePoint, PointInfo targetPoint, int units, AIBase actor)
    {
        if (sourcePoint.battle.environment.weather.GetBlizzardFactor() > 0 && !actor.CanMoveInBlizzard()) return;
        if (sourcePoint.battle.environment.dangers.IsAhead(sourcePoint, targetPoint, units)) return;
        sourcePoint.owner.SendUnits(sourcePoint, targetPoint, units);
    }

    public static void InvokeUpgrade(PointInfo point) => InvokeConvert(point, InputAction.UpgradeToNextLevel);

    public static void InvokeConvert(PointInfo point, InputAction action) => point.owner.UpgradeBuildings([point], action);
}
