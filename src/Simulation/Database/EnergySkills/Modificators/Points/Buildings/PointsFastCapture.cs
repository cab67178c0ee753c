using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Captures buildings immediately. A share of the units inside stays, and then belongs to the new owner.</summary>
public sealed class PointsFastCapture : SkillPointModificatorInfoBase, IModifiableEffectProportion
{
    /// <summary>From 0 to 1.</summary>
    public float percentUnitToSave = 0.5f;

    float IModifiableEffectProportion.effectProportion { get => percentUnitToSave; set => percentUnitToSave = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsFastCapture info) : PointsModificatorBase(info)
    {
        public override bool canBeDestroyedByModification => false;

        /// <summary>Captures the building, unless the caster already owns it. Connected caves are captured together.</summary>
        protected override void Apply(PointInfo point)
        {
            if (point.owner == owner) return;
            point.garrison.value *= info.percentUnitToSave;
            point.capture.Catch(owner.values.dead ? battle.players.neutral : owner, skillElement.skillItem.skillData);
        }
    }
}
