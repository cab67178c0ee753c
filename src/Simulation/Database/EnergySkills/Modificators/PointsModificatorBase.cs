using KX;
using VL2.Database.Skills;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>An effect on buildings, as the data describes it.</summary>
public abstract class SkillPointModificatorInfoBase : SkillModificatorInfoBase
{
    /// <summary>The building glows in this colour as long as the effect lies on it.</summary>
    public bool useAura;
    public Color auraColor;

    /// <summary>The buildings are selected for the person who has cast the skill.</summary>
    public bool autoselectPoints;

    /// <summary>The effect stays when the building falls or becomes another.</summary>
    public bool cantBeDestroyedByPoint;

    /// <summary>The effect stays when the building becomes another.</summary>
    public bool cantBeDestroyedByModification;
}

/// <summary>
/// An effect that lies on buildings for as long as it lasts. Many need only <see cref="Apply"/> and <see cref="Undo"/>: the first changes a
/// building, and the second takes that back, whatever ends it there.
/// </summary>
public abstract partial class PointsModificatorBase(SkillModificatorInfoBase infoBase) : ModificatorBase(infoBase)
{
    private SkillPointModificatorInfoBase? pointInfo => infoBase as SkillPointModificatorInfoBase;

    /// <summary>The buildings on which the effect lies.</summary>
    public List<PointInfo> points => battle.skills.links.GetTargetsOf<PointInfo>(this);

    /// <summary>The buildings on which the effect lies, but only one of all that share their units.</summary>
    protected IEnumerable<PointInfo> garrisons => Garrison.OneEach(points);

    public virtual bool canBeDestroyedByPoint => pointInfo?.cantBeDestroyedByPoint != true;

    public virtual bool canBeDestroyedByModification => pointInfo?.cantBeDestroyedByModification != true;

    public override bool OnActivate(List<IModifiable>? targets)
    {
        if (!base.OnActivate(targets)) return false;
        foreach (var target in targets!)
            if (target is PointInfo point) point.AddModificator(this);
        // Effects on a place need no building.
        return pointInfo == null || points.Any();
    }

    public override bool Use()
    {
        if (!base.Use()) return false;
        values.isUsed = true;
        // What the effect does to the first building can end it before it comes to the others, or take it from them.
        foreach (var point in points)
            if (!values.isDeactivated && LiesOn(point)) TakeHold(point);
        return true;
    }

    /// <summary>Lays the effect on one more building.</summary>
    public void AddToPoint(PointInfo point)
    {
        if (LiesOn(point)) return;
        point.AddModificator(this);
        if (values.isUsed) TakeHold(point);
    }

    /// <summary>Takes the effect from one building. It goes on even if that was the last one.</summary>
    public void RemoveFromPoint(PointInfo point)
    {
        if (!LiesOn(point)) return;
        if (GetLink(point).isApplied) Undo(point);
        point.RemoveModificator(this);
    }

    /// <summary>Takes the effect from one building. Without any it ends.</summary>
    public void DeactivateForPoint(PointInfo point)
    {
        if (!LiesOn(point)) return;
        RemoveFromPoint(point);
        if (!points.Any()) skillElement.Deactivate(this);
    }

    /// <summary>Changes a building. Called once for each, when the effect takes hold there.</summary>
    protected virtual void Apply(PointInfo point) { }

    /// <summary>Takes back what <see cref="Apply"/> has done.</summary>
    protected virtual void Undo(PointInfo point) { }

    protected override void OnDeactivate()
    {
        foreach (var point in points.AsEnumerable().Reverse()) RemoveFromPoint(point);
    }

    private void TakeHold(PointInfo point)
    {
        GetLink(point).isApplied = true;
        Apply(point);
    }

    private ref BattleState.EffectLink GetLink(PointInfo point) => ref battle.skills.links.GetLink(this, false, point.index);

    /// <summary>What the effect remembers of one of its buildings.</summary>
    protected ref float ValueOf(PointInfo point) => ref GetLink(point).value;
}
