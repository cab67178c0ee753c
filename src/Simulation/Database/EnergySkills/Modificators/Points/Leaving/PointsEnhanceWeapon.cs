using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Units that leave the building have better weapons, as if their owner had more forges.</summary>
public sealed class PointsEnhanceWeapon : SkillPointModificatorInfoBase, IModifiableItemLevel
{
    public int additionalWeapon;

    /// <summary>The glow of the units that leave.</summary>
    public SkillEffectInfo.EffectType auraType;

    int IModifiableItemLevel.itemLevel { get => additionalWeapon; set => additionalWeapon = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsEnhanceWeapon info) : PointsModificatorBase(info)
    {
        public override void OnUnitsMoved(UnitGroup group) => group.Dress(info);

        public override void OnUnitCreated(Unit unit)
        {
            unit.values.fixedAdditionalSmithyLevel += (sbyte)info.additionalWeapon;
            unit.values.halos.Add(info.auraType);
        }
    }
}
