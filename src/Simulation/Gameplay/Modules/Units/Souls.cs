using KX;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules.Units;

/// <summary>The souls of dead units.</summary>
public sealed class Souls(Battle battle)
{
    private StatePool<UnitSoul> souls => battle.currentState.souls;

    private ref StateList soulsList => ref battle.currentState.lists.value.souls;

    /// <param name="landing">The landing position, relative to the centre of the building.</param>
    /// <param name="flyDuration">The duration of the flight in seconds; 0 for the default speed.</param>
    /// <param name="isOnlySeen">Whether the soul adds no unit to the building.</param>
    /// <returns>The soul, for further changes.</returns>
    public ref UnitSoul SpawnSoul(Player unitOwner, Vector2 position, PointInfo target, DeathCause effect = DeathCause.None,
        Vector2 landing = default, float flyDuration = 0, bool isOnlySeen = false)
    {
        var parameters = battle.parameters.souls;
        ref var soul = ref souls[souls.Add(ref soulsList)];
        soul = new()
        {
            sourcePosition = position,
            unitOwner = unitOwner.index,
            effect = effect,
            target = target.index,
            targetOwner = isOnlySeen ? -1 : target.owner.index,
            delay = parameters.GetProperties(effect)?.delay ?? 0,
            flyDuration = flyDuration > 0 ? flyDuration : Vector2.Distance(position, target.position + landing) / parameters.flyVelocity,
            landing = landing,
        };
        return ref soul;
    }

    /// <summary>Gives the souls of dead units to the nearest skill that collects souls.</summary>
    /// <returns>False if no such skill is near enough.</returns>
    internal bool Collect(Vector2 place, float count)
    {
        PointsSoulsCollector.Modificator? nearest = null;
        var least = float.PositiveInfinity;
        foreach (var collector in battle.skills.FindEffects<PointsSoulsCollector.Modificator>())
        {
            var distance = collector.FindDistance(place);
            if (distance < least) (nearest, least) = (collector, distance);
        }
        nearest?.Take(count, place);
        return nearest != null;
    }

    internal void AdvanceTick(float deltaTime)
    {
        foreach (var slot in souls.In(soulsList))
        {
            ref var soul = ref souls[slot];
            if (soul.delay > 0) soul.delay -= deltaTime;
            else if (AdvanceSoul(ref soul, deltaTime)) souls.Remove(ref soulsList, slot);
        }
    }

    /// <returns>Whether the soul is to be removed.</returns>
    private bool AdvanceSoul(ref UnitSoul soul, float deltaTime)
    {
        var target = battle.gameplay.GetPointInfo(soul.target)!;
        // a soul can't join a building that has changed its owner, except a graveyard
        var isJoining = soul.targetOwner >= 0;
        if (isJoining && target.type != PointInfo.Type.Graveyard && target.owner.index != soul.targetOwner) return true;
        soul.flyTimer += deltaTime;
        if (soul.flyTimer < soul.flyDuration) return false;
        if (soul.isFighting) target.fight.Strike(new(battle.players.GetByIndex(soul.unitOwner)!, 1) { hitsAll = true, onlyKills = true });
        else if (isJoining && target.graveyardModule.OnSoulCame()) target.garrison.value += 1;
        return true;
    }
}

/// <summary>The soul of a dead unit on its flight to a building, usually a graveyard.</summary>
public struct UnitSoul
{
    public Vector2 sourcePosition;
    public int unitOwner;

    /// <summary>The cause of death.</summary>
    public DeathCause effect;
    public int target;

    /// <summary>The index of the player who owned the building when the soul was released; -1 if the soul adds no unit to the building.</summary>
    public int targetOwner;

    /// <summary>Seconds until the soul starts to fly.</summary>
    public float delay;
    public float flyTimer;
    public float flyDuration;

    /// <summary>The landing position, relative to the centre of the building.</summary>
    public Vector2 landing;

    /// <summary>Whether the soul attacks the building instead of joining it.</summary>
    public bool isFighting;
}
