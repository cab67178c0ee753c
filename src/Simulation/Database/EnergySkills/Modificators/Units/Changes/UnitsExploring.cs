using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Shows a warning at the building that the units are going to attack.</summary>
public sealed class UnitsExploring : SkillUnitsModificatorInfoBase, IUnitMarker, IModifiableCustomFlag
{
    /// <summary>Whether the warning also says how many units are coming.</summary>
    public bool showAttakingUnitsAmount;

    bool IModifiableCustomFlag.useCustom { set => showAttakingUnitsAmount = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsExploring info) : UnitsModificatorBase(info)
    {
        protected override void Apply(Unit unit) => unit.marks.Add(this);
    }
}
