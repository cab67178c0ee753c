using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>What skills do to the building.</summary>
public sealed partial class PointInfo
{
    /// <summary>
    /// The effects of skills on the building, in the order in which they came. They may come and go while somebody goes through them.
    /// </summary>
    public IEnumerable<PointsModificatorBase> modificators => battle.skills.links.GetEffectsOn<PointsModificatorBase>(false, index);

    /// <summary>Whether a skill lets nobody leave.</summary>
    public bool isLocked => HasEffect(effect => effect.isLocking);

    /// <summary>Whether a skill keeps all orders from the building, also those that would only set off another effect there.</summary>
    public bool isSilenced => HasEffect(effect => effect.isSilencingOrders);

    /// <summary>Whether whoever takes the building wins the match.</summary>
    public bool isDeciding => HasEffect(effect => effect.isDeciding);

    /// <summary>Whether a skill protects all who are inside.</summary>
    public bool isInvulnerable => HasEffect(effect => effect.isInvulnerable);

    /// <summary>Whether a skill keeps builders from their work.</summary>
    public bool isHoldingBuilders
    {
        get
        {
            foreach (var effect in modificators)
                if (effect.IsHoldingBuilders(this)) return true;
            return false;
        }
    }

    /// <summary>Whether somebody can leave, or an effect waits for the order itself, even in an empty building.</summary>
    public bool canSend
        => (garrison.value >= 1 && !isLocked) || (!isSilenced && HasEffect(effect => effect.IsReplacingUnitsMoveWithSomethingElse()));

    /// <summary>
    /// The share of those inside whom the player can send away: all from a building of their own, and from somebody else's those whom a skill lets
    /// follow.
    /// </summary>
    public float GetObeyingShare(Player player)
    {
        if (player == owner) return 1;
        foreach (var effect in modificators)
            if (effect.owner == player && effect.obeyingShare is > 0 and var share) return share;
        return 0;
    }

    public bool Obeys(Player player) => GetObeyingShare(player) > 0;

    public void AddModificator(ModificatorBase effect) => battle.skills.links.Attach(effect, false, index);

    public void RemoveModificator(ModificatorBase effect) => battle.skills.links.Detach(effect, false, index);

    /// <summary>Takes some of the effects from the building, as far as anything can end them.</summary>
    internal void EndEffects(Func<PointsModificatorBase, bool> isMeant)
    {
        foreach (var effect in modificators)
            if (effect.canBeDestroyedByPoint && isMeant(effect)) effect.DeactivateForPoint(this);
    }

    public T? GetFirstOrDefaultModificator<T>(Func<T, bool>? predicate = null) where T : ModificatorBase
        => battle.skills.links.FindEffectOnPoint(index, predicate);

    public bool HasEffect(Func<PointsModificatorBase, bool> isMeant) => GetFirstOrDefaultModificator(isMeant) != null;

    /// <summary>The last unit of a group has left. The latest effect hears of it first.</summary>
    public void OnGroupClosed(UnitGroup group)
    {
        foreach (var effect in modificators.Reverse()) effect.OnGroupClosed(group);
    }
}
