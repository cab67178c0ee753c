using VL2.Database.EnergySkills.Filters;
using VL2.Database.Skills;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Improves the weapons of the units in the area, and the defence of nearby buildings, as if their owners had more forges.</summary>
public sealed class UnitsAddSmithyLevel : SkillUnitsModificatorInfoBase, IModifiableEffectRange, IModifiableItemLevel
{
    public sbyte smithyLevelIncrease;

    /// <summary>The affected buildings; null for none.</summary>
    public SkillPointsFilter? pointsFilter;

    /// <summary>The range in which buildings are affected.</summary>
    float IModifiableEffectRange.effectRange
    {
        get => pointsFilter?.inRange ?? 0;
        set => pointsFilter?.inRange = value;
    }

    int IModifiableItemLevel.itemLevel { get => smithyLevelIncrease; set => smithyLevelIncrease = (sbyte)value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsAddSmithyLevel info) : UnitsModificatorBase(info)
    {
        /// <summary>The result of the last search for buildings. The list is reused for each search.</summary>
        private readonly List<IModifiable> points = [];

        protected override bool actsOnArea => true;

        protected override void Apply(Unit unit, float deltaTime) => unit.values.additionalSmithyLevel += info.smithyLevelIncrease;

        public override IReadOnlyList<IModifiable> FindPoints()
        {
            points.Clear();
            info.pointsFilter?.Find(points, skillElement.cast);
            return points;
        }

        protected override void OnTick(float deltaTime)
        {
            base.OnTick(deltaTime);
            foreach (var target in FindPoints())
                if (target is PointInfo point) point.defence.values.additionalSmithyLevel += info.smithyLevelIncrease;
        }
    }
}
