using KX;
using VL2.Database.Skills;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>The data of an effect on buildings.</summary>
public abstract class SkillPointModificatorInfoBase : SkillModificatorInfoBase
{
    /// <summary>Whether the building glows while the effect is on it, and in which colour.</summary>
    public bool useAura;
    public Color auraColor;

    /// <summary>Whether the buildings are selected for the player who has cast the skill.</summary>
    public bool autoselectPoints;

    /// <summary>Whether the effect stays when the building is captured or converted.</summary>
    public bool cantBeDestroyedByPoint;

    /// <summary>Whether the effect stays when the building is converted.</summary>
    public bool cantBeDestroyedByModification;
}

/// <summary>
/// An effect on buildings. <see cref="Apply"/> changes a building, and <see cref="Undo"/> reverts the change when the effect ends there.
/// </summary>
public abstract partial class PointsModificatorBase(SkillModificatorInfoBase infoBase) : ModificatorBase(infoBase)
{
    private SkillPointModificatorInfoBase? pointInfo => infoBase as SkillPointModificatorInfoBase;

    /// <summary>The buildings that have the effect.</summary>
    public List<PointInfo> points => battle.skills.links.GetTargetsOf<PointInfo>(this);

    /// <summary>The buildings that have the effect. Of buildings that share one garrison, only one is included.</summary>
    protected IEnumerable<PointInfo> garrisons => Garrison.DistinctGarrisons(points);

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
        // Applying the effect to one building can end the whole effect, or remove it from another building.
        foreach (var point in points)
            if (!values.isDeactivated && IsAppliedTo(point)) TakeHold(point);
        return true;
    }

    /// <summary>Adds the effect to one more building.</summary>
    public void AddToPoint(PointInfo point)
    {
        if (IsAppliedTo(point)) return;
        point.AddModificator(this);
        if (values.isUsed) TakeHold(point);
    }

    /// <summary>Removes the effect from one building. The effect continues even if no building has it any more.</summary>
    public void RemoveFromPoint(PointInfo point)
    {
        if (!IsAppliedTo(point)) return;
        if (GetLink(point).isApplied) Undo(point);
        point.RemoveModificator(this);
    }

    /// <summary>Removes the effect from one building, and ends the effect if no other building has it.</summary>
    public void DeactivateForPoint(PointInfo point)
    {
        if (!IsAppliedTo(point)) return;
        RemoveFromPoint(point);
        if (!points.Any()) skillElement.Deactivate(this);
    }

    /// <summary>Changes a building when the effect is applied to it.</summary>
    protected virtual void Apply(PointInfo point) { }

    /// <summary>Reverts what <see cref="Apply"/> has done.</summary>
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

    private ref BattleState.EffectTarget GetLink(PointInfo point) => ref battle.skills.links.GetLink(this, false, point.index);

    /// <summary>The value that the effect stores for one of its buildings.</summary>
    protected ref float ValueOf(PointInfo point) => ref GetLink(point).value;
}
