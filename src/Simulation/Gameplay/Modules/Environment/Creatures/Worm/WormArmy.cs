using KX;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>The army that climbs out of the worm's hole on a road and attacks a building at one end of the road.</summary>
public sealed class WormArmy(Worm worm)
{
    /// <summary>The maximum number of attempts to find a position that is far enough from all buildings.</summary>
    private const int MaxAttempts = 100;

    private ref Values values => ref worm.values.army;

    private Battle battle => worm.battle;

    /// <summary>Whether all units have climbed out.</summary>
    public bool hasLeft => battle.units.FindGroup(values.groupId) is not { closed: false };

    public bool isOnItsWay => battle.units.FindGroup(values.groupId) != null;

    /// <summary>
    /// Chooses a road to a building that the worm wants to attack, and a position on the road that is far enough from all buildings.
    /// </summary>
    /// <returns>False if no suitable road or position was found.</returns>
    public bool FindExit()
    {
        if (ChooseRoute() is not { } route) return false;
        var border = worm.info.minDistanceToBuilding;
        values.route = route.index;
        for (var i = 0; i < MaxAttempts; i++)
        {
            values.distance = battle.random.GetFloat(border, route.spline.length - border);
            values.position = route.spline.GetPosition(0, values.distance, direction: true);
            if (battle.gameplay.GetNearestPoint(values.position, border) == null) return true;
        }
        return false;
    }

    public void Send(int count)
    {
        var (info, route) = (worm.info, battle.routes.GetByIndex(values.route)!);
        var direction = !IsTarget(route.fromPoint.owner) || (IsTarget(route.toPoint.owner) && battle.random.GetBool());
        var group = battle.units.CreateGroup(route, direction, count, battle.players.neutral);
        group.SetFlag(UnitGroup.GroupFlags.IsMinion, true);
        group.SetFlag(UnitGroup.GroupFlags.GiveMorale, false);
        ref var army = ref group.values;
        army.initPosition = direction ? values.distance : route.spline.length - values.distance;
        army.splinesCount = info.armySplinesCount;
        army.rowsOffset *= info.armyRowOffsetCoefficient;
        army.groupSpeedCoefficient *= info.armySpeedCoefficient;
        values.groupId = army.uniqueId;
    }

    private Route? ChooseRoute()
    {
        var count = 0;
        foreach (var route in battle.routes.routes)
            if (IsWanted(route)) count++;
        var index = battle.random.GetInt(0, count);
        foreach (var route in battle.routes.routes)
            if (IsWanted(route) && index-- == 0) return route;
        return null;
    }

    private bool IsWanted(Route route)
        => route is { isLocked: false, isFlying: false } && route.spline.length >= 2 * worm.info.minDistanceToBuilding
            && (IsTarget(route.fromPoint.owner) || IsTarget(route.toPoint.owner));

    private bool IsTarget(Player player)
        => !player.info.isNeutral
            && (worm.config.targetPlayers is not { Length: > 0 } targets || Array.Exists(targets, target => target.color == player.info.color));

    public struct Values
    {
        public int route;

        /// <summary>The distance from the start of the route to the position where the army climbs out.</summary>
        public float distance;
        public Vector2 position;
        public int groupId;
    }
}
