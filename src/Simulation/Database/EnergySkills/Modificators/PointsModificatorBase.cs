using KX;
using VL2.Database.Skills;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>An effect on buildings, as the data describes it.</summary>
public abstract class SkillPointModificatorInfoBase : SkillModificatorInfoBase
{
    /// <summary>The building glows in this colour meanwhile.</summary>
    public bool useAura;
    public Color auraColor;

    /// <summary>The buildings are selected for the person who has cast the skill.</summary>
    public bool autoselectPoints;

    /// <summary>It stays when the building falls or becomes another.</summary>
    public bool cantBeDestroyedByPoint;

    /// <summary>It stays when the building becomes another.</summary>
    public bool cantBeDestroyedByModification;
}

/// <summary>
/// An effect that lies on buildings for as long as it lasts. It hears what happens to them, and can forbid some of it. Many need only
/// <see cref="Apply"/> and <see cref="Undo"/>: the first changes a building, and the second takes that back, whatever ends it there.
/// </summary>
public abstract class PointsModificatorBase(SkillModificatorInfoBase infoBase) : ModificatorBase(infoBase)
{
    private SkillPointModificatorInfoBase? pointInfo => infoBase as SkillPointModificatorInfoBase;

    /// <summary>Those on which it lies.</summary>
    public IEnumerable<PointInfo> points => battle.skills.GetTargetsOf(this, arePlayers: false).Select(index => battle.gameplay.points[index]);

    public virtual bool canBeDestroyedByPoint => pointInfo?.cantBeDestroyedByPoint != true;

    public virtual bool canBeDestroyedByModification => pointInfo?.cantBeDestroyedByModification != true;

    public override bool OnActivate(List<IModifiable>? targets)
    {
        if (!base.OnActivate(targets)) return false;
        foreach (var target in targets!)
            if (target is PointInfo point) point.AddModificator(this);
        return true;
    }

    public override bool Use()
    {
        if (!base.Use()) return false;
        foreach (var point in points) Apply(point);
        return true;
    }

    /// <summary>Lays the effect on one more building.</summary>
    public void AddToPoint(PointInfo point)
    {
        if (points.Contains(point)) return;
        point.AddModificator(this);
        if (values.isUsed) Apply(point);
    }

    /// <summary>Takes the effect from one building. It goes on even if that was the last one.</summary>
    public void RemoveFromPoint(PointInfo point)
    {
        if (!points.Contains(point)) return;
        if (values.isUsed) Undo(point);
        point.RemoveModificator(this);
    }

    /// <summary>Takes the effect from one building. Without any it ends.</summary>
    public void DeactivateForPoint(PointInfo point)
    {
        if (!points.Contains(point)) return;
        RemoveFromPoint(point);
        if (!points.Any()) skillElement.Deactivate(this);
    }

    /// <summary>Once for each building, when the effect takes hold there.</summary>
    protected virtual void Apply(PointInfo point) { }

    /// <summary>Takes back what <see cref="Apply"/> has done.</summary>
    protected virtual void Undo(PointInfo point) { }

    protected override void OnDeactivate()
    {
        foreach (var point in points.Reverse()) RemoveFromPoint(point);
    }

    /// <summary>What the effect remembers of one of its buildings.</summary>
    protected ref float ValueOf(PointInfo point) => ref battle.skills.GetValueOf(this, false, point.index);

    /// <summary>Nobody leaves the building, whoever wants it.</summary>
    public virtual bool isLocking => false;

    /// <summary>An order to send units is for the effect, which does something else with it.</summary>
    public virtual bool IsReplacingUnitsMoveWithSomethingElse() => false;

    /// <summary>It does nothing until its player sends units from the building, so the player has to be told.</summary>
    public virtual bool isWaitingForOrder => IsReplacingUnitsMoveWithSomethingElse();

    /// <summary>Everybody has let the units go. The effect can bring them there in its own way; then no group leaves.</summary>
    public virtual bool ReplaceSend(PointInfo from, PointInfo to, bool isSentByEnemySkill) => false;

    /// <summary>Whether units may leave.</summary>
    public virtual bool OnPreUnitsMovedFrom(PointInfo from, PointInfo to, int count, bool isSentByEnemySkill, Player sender) => !isLocking;

    /// <summary>Whether units may come.</summary>
    public virtual bool OnPreUnitsMovedTo(PointInfo from, PointInfo to, int count, Player sender) => true;

    /// <summary>A group is about to leave: the effect can change it.</summary>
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

    public virtual void OnTowerFire(PointInfo point) { }
}
