using KX;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>A tower shoots farther, and the souls of the units that it kills join its garrison.</summary>
public sealed class PointsReaver : SkillPointModificatorInfoBase, IModifiableEffectForce
{
    /// <summary>The factor for the tower's range.</summary>
    public float rangeCoefficient = 1.2f;

    /// <summary>Where the souls land, relative to the middle of the building.</summary>
    public Vector2 towerOffset = new(0, 120);

    float IModifiableEffectForce.effectForce { get => rangeCoefficient; set => rangeCoefficient = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsReaver info) : PointsModificatorBase(info)
    {
        public override float towerRangeCoefficient => values.isUsed ? info.rangeCoefficient : 1;

        /// <summary>Sends the soul of a unit that the tower has shot into the tower's garrison.</summary>
        internal void Take(PointInfo tower, Unit victim)
            => battle.units.souls.SpawnSoul(owner, victim.position, tower, landing: info.towerOffset);
    }
}
