using KX;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>A tower shoots further, and the souls of those whom it hits join its garrison.</summary>
public sealed class PointsReaver : SkillPointModificatorInfoBase, IModifiableEffectForce
{
    /// <summary>How many times as far the tower shoots.</summary>
    public float rangeCoefficient = 1.2f;

    /// <summary>Where the souls land, from the middle of the building.</summary>
    public Vector2 towerOffset = new(0, 120);

    float IModifiableEffectForce.effectForce { get => rangeCoefficient; set => rangeCoefficient = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsReaver info) : PointsModificatorBase(info)
    {
        public override float towerRangeCoefficient => values.isUsed ? info.rangeCoefficient : 1;

        /// <summary>Sends the soul of somebody whom the tower has shot into its garrison.</summary>
        internal void Take(PointInfo tower, Unit victim)
            => battle.units.souls.SpawnSoul(owner, victim.position, tower, landing: info.towerOffset);
    }
}
