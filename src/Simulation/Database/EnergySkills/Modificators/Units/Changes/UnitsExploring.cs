using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>The building to which the units are going is warned of them.</summary>
public sealed class UnitsExploring : SkillUnitsModificatorInfoBase, IUnitMarker, IModifiableCustomFlag
{
    /// <summary>The warning also says how many units come.</summary>
    public bool showAttakingUnitsAmount;

    bool IModifiableCustomFlag.useCustom { set => showAttakingUnitsAmount = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsExploring info) : UnitsModificatorBase(info)
    {
        protected override void Apply(Unit unit) => unit.marks.Add(this);
    }
}
