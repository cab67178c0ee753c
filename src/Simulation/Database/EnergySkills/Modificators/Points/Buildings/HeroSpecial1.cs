using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// Marks the building on which a hero's special skill is active. A new cast ends the previous effect. The cooldown restarts when the effect ends, but
/// a change of the building's type sets it to 0.
/// </summary>
public sealed class HeroSpecial1 : SkillPointModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(HeroSpecial1 info) : PointsModificatorBase(info)
    {
        public override void OnTypeChanged(PointInfo point, PointInfo.Type oldType, PointInfo.Type newType)
        {
            base.OnTypeChanged(point, oldType, newType);
            owner.values.specialSkillCooldown = 0;
        }

        protected override void OnUsed()
        {
            foreach (var other in battle.skills.FindEffects<Modificator>())
                if (other.values.element != values.element && other.skillElement.values.item == skillElement.values.item)
                    other.skillElement.Deactivate();
            SetAtWork(true);
        }

        protected override void OnDeactivate()
        {
            base.OnDeactivate();
            SetAtWork(false);
        }

        private void SetAtWork(bool isAtWork)
        {
            ref var player = ref owner.values;
            player.hasSpecialSkill = isAtWork;
            if (skillElement.skillItem.skillData is { isSpecial: true } skill) player.specialSkillCooldown = skill.cooldown;
        }
    }
}
