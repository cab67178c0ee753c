using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Gameplay.Modules.AI;

public abstract partial class AIBase
{
    /// <summary>
    /// How many units it probably takes to capture a building from another one: more on a long way, where more can happen.
    /// </summary>
    internal int GetNeedCount(PointInfo source, PointInfo target)
    {
        if (battle.routes.FindExpected(source, target) is not { } route) return 0;
        var length = route.spline.length;
        var needed = (length / module.maxDistance * 0.5f + 1) * CalculateNeedCount(source, target, route);
        return (int)MathF.Ceiling(GetGrowth(target, length / source.owner.strength.GetUnitsSpeed()) + needed);
    }

    /// <summary>How many times as much a building is worth to all computer players as it looks, by the map's own hint.</summary>
    public static float GetWorth(PointInfo point) => 1 + 0.5f * point.botPriority;

    /// <summary>How many a group of some size will probably lose to the towers along its way, and to a toad.</summary>
    /// <param name="owner">Whose group it is.</param>
    public static int GetTowersDamageOnRoute(Route route, int count, Player owner)
    {
        var battle = owner.battle;
        var losses = battle.environment.toad?.EstimateLosses(count, route, owner.strength.GetUnitsSpeed()) ?? 0;
        foreach (var point in battle.gameplay.points)
            if (point.type == PointInfo.Type.Tower && !battle.players.InAlliance(point.owner, owner))
                losses += point.towerModule.GetUnitsDamageForSpline(count, route, battle.parameters.units.rowsOffset, owner.strength.GetUnitsSpeed());
        return losses;
    }

    /// <summary>How many a group will probably lose on the way between two buildings. Where no way leads, nobody falls.</summary>
    public static int GetTowersDamageOnRoute(PointInfo source, PointInfo target, int count, Player owner)
        => owner.battle.routes.FindExpected(source, target) is { } route ? GetTowersDamageOnRoute(route, count, owner) : 0;

    /// <summary>
    /// How many units it takes against those who are there now. Whoever is weaker than the owner of the target needs more, since help will come.
    /// </summary>
    private float CalculateNeedCount(PointInfo source, PointInfo target, Route route)
    {
        var (attacker, defender) = (source.owner, target.owner);
        var needed = target.garrison.value * target.defence.GetFullDefenseCoefficient() / attacker.strength.GetAttackOn(target);
        needed += GetTowersDamageOnRoute(route, (int)needed, player);
        return defender.info.isNeutral ? needed
            : needed * defender.values.army.currentUnitsCount / int.Max(1, attacker.values.army.currentUnitsCount);
    }

    /// <summary>How many units the building will make in this time.</summary>
    private static float GetGrowth(PointInfo target, float seconds)
    {
        var interval = target.parameters.increaseTime;
        var room = target.garrison.maxValue - (int)target.garrison.value;
        var growth = seconds / (interval > 0 ? interval : 1);
        return room >= 0 ? float.Clamp(growth, 0, room) : growth;
    }
}
