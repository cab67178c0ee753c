using KX;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>All objects that skills have placed on the map.</summary>
public sealed class SkillObjects(Battle battle)
{
    private readonly List<SkillObject> seen = [];

    private ref BattleState.ObjectLists lists => ref battle.currentState.lists.value;

    /// <param name="lane">See <see cref="Spline.subSplines"/>.</param>
    public ref SplineWalker AddSplineWalker<T>(T effect, Player owner, Route route, bool direction, int lane)
        where T : SkillModificatorInfoBase, ISplineWalkerHandler
    {
        var start = route.spline.GetPosition(lane, 0, direction);
        ref var walker = ref Add(battle.currentState.splineWalkers, ref lists.splineWalkers);
        walker = new()
        {
            common = Create(effect, owner, start),
            route = route.index,
            direction = direction,
            lane = (byte)lane,
            testTimer = effect.testPeriod,
            random = new(battle.tick + 1 << lane),
        };
        return ref walker;
    }

    public ref LineWalker AddLineWalker<T>(T effect, Player owner, Vector2 from, PointInfo target, float delay = 0)
        where T : SkillModificatorInfoBase, ILineWalkerHandler
    {
        ref var walker = ref Add(battle.currentState.lineWalkers, ref lists.lineWalkers);
        walker = new()
        {
            common = Create(effect, owner, from),
            moveFrom = from,
            moveTo = target.position,
            targetPointIndex = target.index,
            moveDelay = delay,
        };
        return ref walker;
    }

    /// <param name="lifetime">Seconds until the object expires.</param>
    public ref StandingObject AddStandingObject<T>(T effect, Player owner, Vector2 position, float lifetime)
        where T : SkillModificatorInfoBase, IStandingObjectHandler
    {
        ref var thing = ref Add(battle.currentState.standingObjects, ref lists.standingObjects);
        thing = new()
        {
            common = Create(effect, owner, position),
            collisionCheckCooldown = effect.collisionCheckCooldown,
            selfDestructionTimeout = lifetime,
        };
        return ref thing;
    }

    /// <summary>Whether any standing objects that end with this effect are left.</summary>
    internal bool HasStanding(ModificatorBase effect)
    {
        foreach (var slot in battle.currentState.standingObjects.In(lists.standingObjects))
            if (battle.currentState.standingObjects[slot].common.use == effect.values.uniqueId) return true;
        return false;
    }

    /// <summary>Removes the standing objects that end with this effect.</summary>
    internal void RemoveStanding(ModificatorBase effect)
    {
        var things = battle.currentState.standingObjects;
        foreach (var slot in things.In(lists.standingObjects))
            if (things[slot].common.use == effect.values.uniqueId) things.Remove(ref lists.standingObjects, slot);
    }

    /// <summary>All objects on the map, for the display. The list is reused by the next call.</summary>
    public List<SkillObject> GetSkillObjects()
    {
        var state = battle.currentState;
        seen.Clear();
        foreach (var slot in state.splineWalkers.In(lists.splineWalkers)) seen.Add(state.splineWalkers[slot].common);
        foreach (var slot in state.lineWalkers.In(lists.lineWalkers)) seen.Add(state.lineWalkers[slot].common);
        foreach (var slot in state.standingObjects.In(lists.standingObjects)) seen.Add(state.standingObjects[slot].common);
        return seen;
    }

    internal void AdvanceTick(float deltaTime)
    {
        Advance(battle.currentState.splineWalkers, ref lists.splineWalkers, deltaTime);
        Advance(battle.currentState.lineWalkers, ref lists.lineWalkers, deltaTime);
        Advance(battle.currentState.standingObjects, ref lists.standingObjects, deltaTime);
    }

    private void Advance<T>(StatePool<T> things, ref StateList list, float deltaTime) where T : unmanaged, ISkillObject
    {
        foreach (var slot in things.In(list))
            if (things[slot].AdvanceTick(battle, deltaTime)) things.Remove(ref list, slot);
    }

    private SkillObject Create(SkillModificatorInfoBase effect, Player owner, Vector2 position) => new()
    {
        uniqueId = ++lists.lastSkillObjectId,
        effect = battle.skills.catalog.IndexOf(effect),
        owner = owner.index,
        creationTick = (int)battle.tick,
        position = position,
        prevPosition = position,
    };

    private static ref T Add<T>(StatePool<T> things, ref StateList list) where T : unmanaged => ref things[things.Add(ref list)];
}
