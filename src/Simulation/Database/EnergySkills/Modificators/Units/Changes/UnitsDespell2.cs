using KX;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Ends the effects of other skills near the place of the cast: on units, on buildings, and on places.</summary>
public sealed class UnitsDespell2 : SkillUnitsModificatorInfoBase, IModifiableEffectRange
{
    /// <summary>The highest slot index of the skills whose effects on buildings end.</summary>
    public int skillMaxSlotId;

    /// <summary>
    /// The buildings whose effects end; null if only units are affected. Within the filter's range, skills that were cast on a place also end.
    /// </summary>
    public SkillPointsFilter? pointsFilter;

    float IModifiableEffectRange.effectRange { get => pointsFilter?.inRange ?? 0; set => pointsFilter?.inRange = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsDespell2 info) : UnitsModificatorBase(info)
    {
        protected override void OnUsed()
        {
            DispelIllusions();
            if (info.pointsFilter == null) return;
            foreach (var target in info.pointsFilter.GetObjects(skillElement.cast) ?? []) Dispel((PointInfo)target);
            DispelPlaces(info.pointsFilter.inRange);
        }

        protected override void Apply(Unit unit) => unit.Dispel();

        /// <summary>Removes the illusions of enemies. Filters find them only while a player aims, so this search is marked as aimed.</summary>
        private void DispelIllusions()
        {
            foreach (var target in info.GetObjects(skillElement.element, skillElement.cast with { isAimed = true }) ?? [])
                if (target is Unit { group.isFake: true } illusion) illusion.Vanish();
        }

        /// <summary>Removes effects of other casts from a building.</summary>
        private void Dispel(PointInfo point)
        {
            foreach (var effect in point.modificators)
                if (effect.values.element != values.element && effect.skillElement.skillItem.values.slotIndex <= info.skillMaxSlotId
                    && !effect.owner.info.isNeutral
                    && effect.infoBase is SkillPointModificatorInfoBase) effect.DeactivateForPoint(point);
        }

        private void DispelPlaces(float range)
        {
            foreach (var item in battle.skills.items)
                foreach (var element in item.elements)
                    if (element.element.isSpendsEnergy && !element.owner.info.isNeutral && IsNear(element.position, range)
                        && Array.Exists(element.element.modificators, effect => effect is SkillPlaceHolderModificatorInfoBase)) element.Deactivate();
        }

        private bool IsNear(Vector2 place, float range)
            => range < 0 || Geometry.IsInEllipse(place, skillElement.position, range, range * battle.parameters.world.aspectRatio);
    }
}
