using KX;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules.Units;

/// <summary>The souls of the fallen.</summary>
public sealed class Souls(Battle battle)
{
    private StatePool<UnitSoul> souls => battle.currentState.souls;

    private ref StateList soulsList => ref battle.currentState.lists.value.souls;

    /// <param name="landing">Where the soul lands, seen from the middle of the building.</param>
    /// <param name="flyDuration">How many seconds it flies; 0 for the usual speed.</param>
    /// <param name="isOnlySeen">Whether it brings nobody to the building.</param>
    /// <returns>The soul, for those who want still more of it.</returns>
    public ref UnitSoul SpawnSoul(Player unitOwner, Vector2 position, PointInfo target, SoulEffect effect = SoulEffect.None,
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

    /// <summary>Gives souls to a skill that gathers those who die near a building. Of several such skills the nearest gets them.</summary>
    /// <returns>Whether there is such a skill.</returns>
    internal bool Gather(Vector2 place, float count)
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

    /// <returns>Whether the soul is gone.</returns>
    private bool AdvanceSoul(ref UnitSoul soul, float deltaTime)
    {
        var target = battle.gameplay.GetPointInfo(soul.target)!;
        // a graveyard is everybody's
        var isJoining = soul.targetOwner >= 0;
        if (isJoining && target.type != PointInfo.Type.Graveyard && target.owner.index != soul.targetOwner) return true;
        soul.flyTimer += deltaTime;
        if (soul.flyTimer < soul.flyDuration) return false;
        if (soul.isFighting) target.fight.Strike(new(battle.players.GetByIndex(soul.unitOwner)!, 1) { hitsAll = true, onlyKills = true });
        else if (isJoining && target.graveyardModule.OnSoulCame()) target.garrison.value += 1;
        return true;
    }
}

/// <summary>The soul of a fallen unit on its flight to a building, mostly a graveyard.</summary>
public struct UnitSoul
{
    public Vector2 sourcePosition;
    public int unitOwner;

    /// <summary>What the unit has died of.</summary>
    public SoulEffect effect;
    public int target;

    /// <summary>Who held the building when the soul set out, and gets a unit; -1 when nobody comes with it.</summary>
    public int targetOwner;

    /// <summary>The seconds until the soul sets out.</summary>
    public float delay;
    public float flyTimer;
    public float flyDuration;

    /// <summary>Where the soul lands, seen from the middle of the building.</summary>
    public Vector2 landing;

    /// <summary>Whether the soul strikes the building as the unit would have done.</summary>
    public bool isFighting;
}
