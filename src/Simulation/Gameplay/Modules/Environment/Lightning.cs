using KX;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>Lightning that strikes units and buildings during a thunderstorm.</summary>
public sealed class Lightning(Battle battle)
{
    public ref Values values => ref battle.currentState.environment.value.lightning;

    private BattleParametersInfo.Weather parameters => battle.parameters.weather;

    internal void AdvanceTick(float deltaTime)
    {
        if ((battle.setup.startParameters.mapWeather & MapWeather.Lightning) == 0) return;
        ref var values = ref this.values;
        if (values.lightningState == Weather.StormState.Blowing
            && Weather.AdvanceTimer(ref values.lightningKillTimer, deltaTime, parameters.lightningKillTime)
            && parameters.lightningKillFactor >= battle.random.GetInt(0, 100)) Strike();
        Weather.AdvanceStorm(ref values.lightningState, ref values.lightningWaitTimer, deltaTime, parameters.lightningTime,
            parameters.lightningWaitTime);
    }

    /// <summary>Strikes a random unit or building. Each unit and each building has the same probability.</summary>
    private void Strike()
    {
        var points = battle.gameplay.points;
        var target = battle.random.GetInt(0, CountUnits() + points.Count);
        var unit = FindUnit(ref target);
        values.lightningPosition = unit?.position ?? points[target].position;
        values.lightningTick = (int)battle.tick;
        if (unit != null) Strike(unit);
        else Strike(points[target]);
    }

    private void Strike(Unit unit)
    {
        var (center, range) = (unit.position, parameters.lightningKillRange);
        Kill(unit);
        if (unit.values.grassAlpha > 0.5f) battle.grassModule.fire.Burn(center, range);
        foreach (var group in battle.units.groups)
            foreach (var other in group.units)
                if (!other.values.isDead && Geometry.IsInEllipse(other.position, center, range, range * 0.5f)) Kill(other);
    }

    private void Strike(PointInfo point)
    {
        point.garrison.value -= float.Min(point.garrison.value, parameters.lightningPointKillValue);
        battle.view.OnPointAttacked(point);
    }

    /// <summary>Kills a unit. Its soul is visible but doesn't reach a graveyard.</summary>
    private void Kill(Unit unit)
    {
        if (unit.Kill(PlayerStatistic.Key.UnitsDeadBySkills, Vector2.zero, DeathCause.ElectroShock, noSoul: true))
            battle.view.OnUnitKilled(unit, DeathCause.ElectroShock);
    }

    private int CountUnits()
    {
        var count = 0;
        foreach (var group in battle.units.groups) count += group.countWithoutDead;
        return count;
    }

    /// <param name="index">
    /// An index into the list of all living units, followed by all buildings. If it stands for a building, it is changed to the index among the
    /// buildings.
    /// </param>
    private Unit? FindUnit(ref int index)
    {
        foreach (var group in battle.units.groups)
            foreach (var unit in group.units)
                if (!unit.values.isDead && index-- == 0) return unit;
        return null;
    }

    public struct Values
    {
        public Weather.StormState lightningState;
        public float lightningWaitTimer;

        /// <summary>The progress of the pause until lightning can strike again, from 0 to 1.</summary>
        public float lightningKillTimer;

        /// <summary>The position and the tick of the last strike. The tick is 0 before the first one.</summary>
        public Vector2 lightningPosition;
        public int lightningTick;
    }
}
