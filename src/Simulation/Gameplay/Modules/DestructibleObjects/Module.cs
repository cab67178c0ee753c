using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Routes;
using PointsGroup = VL2.Database.Map.DestructibleObjectInfo.PointsGroup;

namespace VL2.Gameplay.Modules.DestructibleObjects;

/// <summary>Walls and other obstacles that block routes.</summary>
public sealed class Module(Battle battle) : ModuleBase(battle)
{
    /// <summary>For each route of the map, the walls that block it, or null.</summary>
    private DestructibleObjectInfo[]?[] blockers = [];

    public override ModuleGroup group => ModuleGroup.Gameplay;

    public DestructibleObjectInfo[] objects { get; private set; } = [];

    public override void OnLoadBegin()
    {
        var records = battle.map.destructibleObjects.list;
        battle.currentState.walls.Allocate(records.Count);
        objects = [.. from entry in records.Index()
                      let kind = battle.setup.walls.FirstOrDefault(kind => kind.type == entry.Item.objectType)
                      where kind != null
                      select new DestructibleObjectInfo(battle, entry.Index, entry.Item, kind)];
        blockers = [.. battle.map.routes.list.Select(route => objects.Where(wall => wall.info.Closes(route)).ToArray())
            .Select(walls => walls.Length > 0 ? walls : null)];
    }

    /// <summary>The wall that currently blocks a route, or null. Flying units aren't blocked.</summary>
    public DestructibleObjectInfo? FindBlocker(Route route)
    {
        if (route.isFlying || blockers[route.index] is not { } walls) return null;
        foreach (var wall in walls)
            if (wall.isBlocking) return wall;
        return null;
    }

    public override void AdvanceTick(float deltaTime)
    {
        foreach (var wall in objects) wall.AdvanceTick(deltaTime);
    }

    /// <summary>Destroys each wall that is linked to a group of buildings which now all belong to one team.</summary>
    public void OnOwnerChanged()
    {
        foreach (var wall in objects)
            if (wall.isStanding && wall.info.destructIfCatched is { } groups && Array.Exists(groups, IsTaken)) wall.Fall();
    }

    /// <summary>Whether all buildings of the group belong to one team. Buildings locked by <see cref="PointsDeadLock"/> don't count.</summary>
    private bool IsTaken(PointsGroup group)
    {
        Player? holder = null;
        foreach (var index in group.indices ?? [])
        {
            var point = battle.gameplay.points[index];
            if (point.HasEffect(effect => effect is PointsDeadLock.Modificator)) continue;
            if (point.owner == battle.players.neutral || (holder != null && !battle.players.InAlliance(holder, point.owner))) return false;
            holder = point.owner;
        }
        return true;
    }
}
