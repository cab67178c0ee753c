using KX;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// What happens to the buildings on which the effect lies, and what it can forbid there. It hears of that from the cast on, even while it
/// hasn't taken hold yet.
/// </summary>
public abstract partial class PointsModificatorBase
{
    /// <summary>Nobody leaves the building, whoever wants it.</summary>
    public virtual bool isLocking => false;

    /// <summary>Nor does anybody there hear an order that needs no soldiers, but only sets off another effect.</summary>
    public virtual bool isSilencingOrders => isLocking;

    /// <summary>Whoever takes the building wins the match.</summary>
    public virtual bool isDeciding => false;

    /// <summary>Whoever attacks, nobody inside falls, and nobody new comes to life there.</summary>
    public virtual bool isInvulnerable => false;

    /// <summary>Builders begin nothing there, and what they have begun waits.</summary>
    public virtual bool IsHoldingBuilders(PointInfo point) => false;

    /// <summary>A tower there doesn't shoot.</summary>
    public virtual bool isSilencingTower => false;

    /// <summary>How much further a tower there shoots.</summary>
    public virtual float towerRangeCoefficient => 1;

    /// <summary>Whoever has cast the effect sees how many units are inside.</summary>
    public virtual bool isShowingCount => false;

    /// <summary>Nobody but whoever has cast the effect sees how many units are inside, not even the owner.</summary>
    public virtual bool isHidingCount => false;

    /// <summary>The number of units from which on nobody new comes to life in the building.</summary>
    public virtual int productionLimit => int.MaxValue;

    /// <summary>The part of the room up to which the effect fills the building, from 0 to 1; none when it doesn't.</summary>
    public virtual float? fillsUpTo => null;

    /// <summary>
    /// The part of the garrison that follows an order of whoever has cast the effect, though the building belongs to another; from 0 to 1.
    /// </summary>
    public virtual float obeyingShare => 0;

    /// <summary>The colour in which the building glows; none when it doesn't.</summary>
    public virtual Color? FindAura(PointInfo point) => pointInfo is { useAura: true } glow ? glow.auraColor : null;

    /// <summary>The effect needs only the order to send units, not the units: so one can be given from an empty building, too.</summary>
    public virtual bool IsReplacingUnitsMoveWithSomethingElse() => false;

    /// <summary>
    /// The effect does nothing until its player sends units from the building. The player is told so, and those units form a group of their own.
    /// </summary>
    public virtual bool isWaitingForOrder => IsReplacingUnitsMoveWithSomethingElse();

    /// <summary>The order for which the effect waits has to lead to another building of the player's side.</summary>
    public virtual bool leadsHome => false;

    /// <summary>
    /// Whether the effect would make something else of the order to send units there, so that no group leaves. This only asks, since players see what
    /// their order would do. What keeps units from going matters only to those effects that take some along.
    /// </summary>
    public virtual bool CanReplaceSend(PointInfo from, PointInfo to) => false;

    /// <summary>Makes something else of the order to send units there: see <see cref="CanReplaceSend"/>.</summary>
    public virtual void ReplaceSend(PointInfo from, PointInfo to) { }

    /// <summary>How many units leave when the player sends some there.</summary>
    public virtual int CountLeaving(PointInfo from, PointInfo to, int ordered) => ordered;

    /// <summary>The way of the units that are sent now; none for the usual one.</summary>
    public virtual Route? FindWay(PointInfo from, PointInfo to, out bool direction)
    {
        direction = true;
        return null;
    }

    /// <summary>Whether units may leave.</summary>
    public virtual bool OnPreUnitsMovedFrom(PointInfo from, PointInfo to, int count, bool isSentByEnemySkill, Player sender) => !isLocking;

    /// <summary>Whether units may come.</summary>
    public virtual bool OnPreUnitsMovedTo(PointInfo from, PointInfo to, int count, Player sender) => true;

    /// <summary>Hears that a group is about to leave, and can change it.</summary>
    public virtual void OnUnitsMoved(UnitGroup group) { }

    public virtual void OnUnitCreated(Unit unit) { }

    /// <summary>The last unit of a group has left.</summary>
    public virtual void OnGroupClosed(UnitGroup group) { }

    /// <summary>Whether units that arrive get in.</summary>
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

    /// <summary>Hears that a tower shoots, and can change the shot.</summary>
    public virtual void OnTowerFire(PointInfo point, ref BulletInfo bullet) { }

    /// <summary>Hears that units have come to life in the building.</summary>
    public virtual void OnUnitsProduced(PointInfo point, int count) { }
}
