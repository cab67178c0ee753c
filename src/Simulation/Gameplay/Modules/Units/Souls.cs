using KX;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules.Units;

/// <summary>The souls of the fallen.</summary>
public sealed class Souls(Battle battle)
{
    private StatePool<UnitSoul> souls => battle.currentState.souls;

    private ref StateList soulsList => ref battle.currentState.lists.value.souls;

    /// <param name="landing">Where it lands, from the middle of the building.</param>
    /// <param name="flyDuration">In seconds; 0 for the usual speed.</param>
    /// <param name="isOnlySeen">It brings nobody to the building.</param>
    public void SpawnSoul(Player unitOwner, Vector2 position, PointInfo target, SoulEffect effect = SoulEffect.None,
        Vector2 landing = default, float flyDuration = 0, bool isOnlySeen = false)
    {
        var parameters = battle.parameters.souls;
        souls[souls.Add(ref soulsList)] = new()
        {
            sourcePosition = position,
            unitOwner = unitOwner.index,
            effect = effect,
            target = target.index,
            targetOwner = target.owner.index,
            delay = parameters.GetProperties(effect)?.delay ?? 0,
            flyDuration = flyDuration > 0 ? flyDuration : Vector2.Distance(position, target.position + landing) / parameters.flyVelocity,
            landing = landing,
            isOnlySeen = isOnlySeen,
        };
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
        if (target.type != PointInfo.Type.Graveyard && target.owner.index != soul.targetOwner) return true;
        soul.flyTimer += deltaTime;
        if (soul.flyTimer < soul.flyDuration) return false;
        if (!soul.isOnlySeen && target.graveyardModule.OnSoulCame()) target.garrison.value += 1;
        return true;
    }
}
