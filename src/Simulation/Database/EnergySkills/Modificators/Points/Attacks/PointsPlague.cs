using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Kills the units in a building one after the other. Units that leave the building can carry the plague to other buildings.</summary>
public sealed class PointsPlague : SkillPointModificatorInfoBase, IUnitMarker, IModifiableUnitsCount, IModifiableEffectChance
{
    public float decreaseUnitsPerSecond = 2;

    /// <summary>The chance that an infected group brings the plague to the building that it enters, in percent.</summary>
    public float infectionChancePercent = 100;

    float IModifiableUnitsCount.effectUnitsCount { get => decreaseUnitsPerSecond; set => decreaseUnitsPerSecond = value; }
    float IModifiableEffectChance.effectChance { get => infectionChancePercent / 100; set => infectionChancePercent = value * 100; }

    bool IUnitMarker.isIndelible => true;

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>Called when an infected group has entered a building.</summary>
    internal void Infect(PointInfo point, SkillItem skill)
    {
        if (skill.owner.values.dead || point.GetFirstOrDefaultModificator<Modificator>() != null
            || skill.skillData.items[0].filter is not SkillPointsFilterBase filter
            || !filter.TestPoint(point, new(skill.owner, skill.skillData, point.position))) return;
        if (point.battle.random.GetBool(infectionChancePercent / 100)) skill.ActivateAt(point, onlySpend: true);
    }

    public sealed class Modificator(PointsPlague info) : PointsModificatorBase(info)
    {
        public override bool isShowingCount => true;

        public override void OnUnitCreated(Unit unit)
        {
            if (!values.isUsed) return;
            unit.marks.Add(this).number = skillElement.skillItem.index;
            unit.values.halos.Add(SkillEffectInfo.EffectType.Plague);
        }

        /// <summary>Kills some of the units inside. The plague ends with the last of them.</summary>
        protected override void OnTick(float deltaTime)
        {
            foreach (var point in garrisons)
            {
                var dying = ValueOf(point) + info.decreaseUnitsPerSecond * deltaTime;
                ValueOf(point) = dying % 1;
                point.garrison.KillBySkill(owner, info, dying, shakeBuilding: false);
                if (point.garrison.value < 1) DeactivateForPoint(point);
            }
        }
    }
}
