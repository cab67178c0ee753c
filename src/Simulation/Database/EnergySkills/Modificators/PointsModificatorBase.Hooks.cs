using KX;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// The rules that the effect changes for its buildings, and methods that are called when something happens there. All of this applies from the moment
/// of the cast, even while the effect itself is still delayed.
/// </summary>
public abstract partial class PointsModificatorBase
{
    /// <summary>Whether nobody can order units to leave the building.</summary>
    public virtual bool isLocking => false;

    /// <summary>Whether no effect can replace an order to send units from the building. See <see cref="ReplaceSend"/>.</summary>
    public virtual bool isSilencingOrders => isLocking;

    /// <summary>Whether the player who takes the building wins the match.</summary>
    public virtual bool endsMatchOnCapture => false;

    /// <summary>Whether attacks kill nobody inside, and the building produces no units.</summary>
    public virtual bool isInvulnerable => false;

    /// <summary>Whether construction is paused: nothing can be started there, and work in progress waits.</summary>
    public virtual bool IsHoldingBuilders(PointInfo point) => false;

    /// <summary>Whether the building can't shoot if it is a tower.</summary>
    public virtual bool isSilencingTower => false;

    /// <summary>The factor for the range of the building if it is a tower.</summary>
    public virtual float towerRangeCoefficient => 1;

    /// <summary>Whether the caster's side sees how many units are inside.</summary>
    public virtual bool isShowingCount => false;

    /// <summary>Whether only the caster's side sees how many units are inside, even if the building belongs to somebody else.</summary>
    public virtual bool isHidingCount => false;

    /// <summary>The number of units at which the building stops producing more.</summary>
    public virtual int productionLimit => int.MaxValue;

    /// <summary>The share of its capacity up to which the effect fills the building, from 0 to 1; null if it doesn't.</summary>
    public virtual float? fillsUpTo => null;

    /// <summary>
    /// The share of the garrison, from 0 to 1, that obeys the player who has cast the effect, although the building belongs to another player.
    /// </summary>
    public virtual float obeyingShare => 0;

    /// <summary>The colour in which the effect makes the building glow; null if it doesn't.</summary>
    public virtual Color? FindAura(PointInfo point) => pointInfo is { useAura: true } glow ? glow.auraColor : null;

    /// <summary>
    /// Whether an order to send units triggers the effect, and no units leave. Such an order can also be given to an empty building.
    /// </summary>
    public virtual bool IsReplacingUnitsMoveWithSomethingElse() => false;

    /// <summary>Whether the effect is waiting for an order to send units from the building.</summary>
    public virtual bool isWaitingForOrder => IsReplacingUnitsMoveWithSomethingElse();

    /// <summary>Whether the order that starts the effect has to lead to another building on the player's side.</summary>
    public virtual bool needsFriendlyTarget => false;

    /// <summary>
    /// Whether the effect would replace an order to send units from one building to the other. Must not change anything, since it is also called to
    /// predict what an order would do.
    /// </summary>
    public virtual bool CanReplaceSend(PointInfo from, PointInfo to) => false;

    /// <summary>Called instead of sending units, if <see cref="CanReplaceSend"/> has returned true.</summary>
    public virtual void ReplaceSend(PointInfo from, PointInfo to) { }

    /// <summary>How many units leave when the player orders a number of them to go.</summary>
    public virtual int CountLeaving(PointInfo from, PointInfo to, int ordered) => ordered;

    /// <summary>A special route for the units that are sent; null for the usual one.</summary>
    public virtual Route? FindWay(PointInfo from, PointInfo to, out bool direction)
    {
        direction = true;
        return null;
    }

    /// <summary>Whether units may leave the building.</summary>
    public virtual bool OnPreUnitsMovedFrom(PointInfo from, PointInfo to, int count, bool isSentByEnemySkill, Player sender) => !isLocking;

    /// <summary>Whether units may be sent to the building.</summary>
    public virtual bool OnPreUnitsMovedTo(PointInfo from, PointInfo to, int count, Player sender) => true;

    /// <summary>Called when a group is about to leave. The effect can change it.</summary>
    public virtual void OnUnitsMoved(UnitGroup group) { }

    public virtual void OnUnitCreated(Unit unit) { }

    /// <summary>Called when no more units of a group will leave the building.</summary>
    public virtual void OnGroupClosed(UnitGroup group) { }

    /// <summary>Whether units that arrive can join the garrison or attack the building.</summary>
    public virtual bool OnBeforeInside(PointInfo point, float count, Player attacker) => true;

    public virtual void OnAfterInside() { }

    public virtual void OnBeforeCaught(PointInfo point) { }

    public virtual void OnAfterCaught(PointInfo point) { }

    public virtual void OnOwnerChanged(PointInfo point, Player? oldOwner, Player newOwner)
    {
        if (canBeDestroyedByPoint) DeactivateForPoint(point);
    }

    public virtual void OnTypeChanged(PointInfo point, PointInfo.Type oldType, PointInfo.Type newType)
    {
        if (canBeDestroyedByPoint && canBeDestroyedByModification && !point.values.ignoreSkillDeactivation) DeactivateForPoint(point);
    }

    public virtual void OnBuildingInfoChanged(PointInfo point, BuildingInfo? oldInfo, BuildingInfo newInfo) { }

    public virtual void OnUpgradeStarted(PointInfo point) { }

    public virtual void OnConvertStarted(PointInfo point, PointInfo.Type newType) { }

    public virtual void OnUpgradeFinished(PointInfo point, bool interrupted) { }

    /// <summary>Called when a tower shoots. The effect can change the shot.</summary>
    public virtual void OnTowerFire(PointInfo point, ref BulletInfo bullet) { }

    /// <summary>Called when newly produced units have been added to the garrison.</summary>
    public virtual void OnUnitsProduced(PointInfo point, int count) { }
}
