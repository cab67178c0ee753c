/*
 * Apply adds the units and stores for the building how many came in, Undo takes that number away,
 * and a capture clears it first.
 */
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Lends units to a building, and takes as many back at the end, unless the building has been captured.</summary>
public sealed class PointsHauntedHouse : SkillPointModificatorInfoBase, IModifiableUnitsCount
{
    public float unitsCount = 10;

    float IModifiableUnitsCount.effectUnitsCount { get => unitsCount; set => unitsCount = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsHauntedHouse info) : PointsModificatorBase(info)
    {
        protected override void Apply(PointInfo point)
        {
            if (!garrisons.Contains(point)) return;
            var before = point.garrison.value;
            point.garrison.Add(info.unitsCount);
            // The measured difference counts, not unitsCount: if the garrison only grows from 95
            // to 100, 5 is stored and 5 is taken back.
            ValueOf(point) = point.garrison.value - before;
        }

        /// <summary>
        /// Lent units may have left or died by now, hence the floor: with 10 stored and 4 inside, 0
        /// remain, not -6.
        /// </summary>
        protected override void Undo(PointInfo point)
            => point.garrison.value = float.Max(point.garrison.value - ValueOf(point), 0);

        public override void OnBeforeCaught(PointInfo point) => ValueOf(point) = 0;
    }
}
