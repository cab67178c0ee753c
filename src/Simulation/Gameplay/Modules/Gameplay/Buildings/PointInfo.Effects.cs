using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>The effects of skills on the building.</summary>
public sealed partial class PointInfo
{
    /// <summary>
    /// The effects of skills on the building, in the order in which they were applied. Effects can be added and removed during the enumeration.
    /// </summary>
    public IEnumerable<PointsModificatorBase> modificators => battle.skills.links.GetEffectsOn<PointsModificatorBase>(false, index);

    /// <summary>Whether a skill prevents units from leaving.</summary>
    public bool isLocked => HasEffect(effect => effect.isLocking);

    /// <summary>Whether a skill blocks all orders to send units, even those that would only trigger another effect.</summary>
    public bool isSilenced => HasEffect(effect => effect.isSilencingOrders);

    /// <summary>Whether the player who captures the building wins the match.</summary>
    public bool endsMatchOnCapture => HasEffect(effect => effect.endsMatchOnCapture);

    /// <summary>Whether a skill protects all units inside from attacks.</summary>
    public bool isInvulnerable => HasEffect(effect => effect.isInvulnerable);

    /// <summary>Whether a skill pauses upgrades and conversions, and prevents new ones.</summary>
    public bool isHoldingBuilders
    {
        get
        {
            foreach (var effect in modificators)
                if (effect.IsHoldingBuilders(this)) return true;
            return false;
        }
    }

    /// <summary>Whether the building can be ordered to send units. It may be empty if a skill needs only the order.</summary>
    public bool canSend
        => (garrison.value >= 1 && !isLocked) || (!isSilenced && HasEffect(effect => effect.IsReplacingUnitsMoveWithSomethingElse()));

    /// <summary>
    /// The share of the garrison that obeys the player: 1 if the player owns the building, otherwise the share that the player controls by a skill.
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

    /// <summary>Removes the matching effects from the building, as far as they can be removed.</summary>
    internal void EndEffects(Func<PointsModificatorBase, bool> isMeant)
    {
        foreach (var effect in modificators)
            if (effect.canBeDestroyedByPoint && isMeant(effect)) effect.DeactivateForPoint(this);
    }

    public T? GetFirstOrDefaultModificator<T>(Func<T, bool>? predicate = null) where T : ModificatorBase
        => battle.skills.links.FindEffectOnPoint(index, predicate);

    public bool HasEffect(Func<PointsModificatorBase, bool> isMeant) => GetFirstOrDefaultModificator(isMeant) != null;

    /// <summary>Called when the last unit of a group has left. The effects are notified in reverse order.</summary>
    public void OnGroupClosed(UnitGroup group)
    {
        foreach (var effect in modificators.Reverse()) effect.OnGroupClosed(group);
    }
}
