using KX.Content;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>The caster can send units once from a building that belongs to another player.</summary>
public sealed class PointsHypnosis : SkillPointModificatorInfoBase, IModifiableUnitsCount, IModifiableHypnoseUnits
{
    /// <summary>The share of the garrison that obeys, in percent.</summary>
    public OverridableFloat percent = 40;

    /// <summary>Whether the units attack even their own side, and can't be targeted by skills.</summary>
    public bool unitsAreIllegible;

    /// <summary>The glow of the units that obey the caster.</summary>
    public SkillEffectInfo.EffectType illegibleAuraType;

    /// <summary>Whether the units join the caster's army for good.</summary>
    public bool captureHypnotisedUnits;

    float IModifiableUnitsCount.effectUnitsCount { get => percent; set => percent = value; }
    bool IModifiableHypnoseUnits.isIllegible { set => unitsAreIllegible = value; }
    SkillEffectInfo.EffectType IModifiableHypnoseUnits.auraType { set => illegibleAuraType = value; }
    bool IModifiableHypnoseUnits.captureUnit { set => captureHypnotisedUnits = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsHypnosis info) : NextGroupModificatorBase(info)
    {
        public override float obeyingShare => values.isUsed && isWaitingForOrder ? info.percent / 100 : 0;

        public override bool isShowingCount => true;

        protected override bool CanTake(UnitGroup group) => group.values.sender == owner.index;

        protected override void Take(UnitGroup group)
        {
            group.SetFlag(UnitGroup.GroupFlags.AttacksEveryone, info.unitsAreIllegible);
            if (!info.captureHypnotisedUnits) return;
            // If the building is captured, the units that haven't left yet stay inside.
            group.values.fromPointInitialOwner = group.owner.index;
            group.SetFlag(UnitGroup.GroupFlags.IgnoreOwner, true);
            group.values.owner = owner.index;
        }

        protected override void Take(Unit unit) => unit.values.halos.Add(info.illegibleAuraType);
    }
}
