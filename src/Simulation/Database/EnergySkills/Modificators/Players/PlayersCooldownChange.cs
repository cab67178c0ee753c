using VL2.Database.Values;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Changes the remaining cooldown of the skill that has this effect. For a talent, it changes the cooldowns of all its forms.</summary>
public sealed class PlayersCooldownChange : SkillPlayersModificatorInfoBase
{
    public FloatValue cooldown = new();

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PlayersCooldownChange info) : PlayersModificatorBase(info)
    {
        protected override void OnUsed()
        {
            var (skills, used) = (battle.skills, skillElement.skillItem);
            foreach (var skill in skills.items)
                if (skill.owner == owner && (skill.skillData == used.skillData || skills.GetVariants(used).Contains(skill)))
                    skill.cooldown = info.cooldown.Eval(skill.cooldown, battle.random);
        }
    }
}
