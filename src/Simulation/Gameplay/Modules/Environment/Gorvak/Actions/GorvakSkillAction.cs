using KX;
using VL2.Database.EnergySkills;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>A skill that the giant casts for the side that he helps. It costs that side nothing.</summary>
public abstract class GorvakSkillAction : GorvakAction
{
    public SkillData skillDataResource = null!;

    /// <summary>Lets the match know the skill, as it has to from the beginning.</summary>
    internal sealed override void OnLoad(GorvakBoss gorvak) => gorvak.battle.skills.AddCustomSkill(gorvak.bot, skillDataResource);

    private protected bool Cast(GorvakBoss gorvak, Vector2 place)
        => gorvak.battle.skills.StartSkillForPlayer(gorvak.bot, place, skillDataResource, checkCooldown: false);

    private protected bool CastAtAll(GorvakBoss gorvak, in GorvakTargets targets)
    {
        var isAnyCast = false;
        for (var i = 0; i < targets.count; i++) isAnyCast |= Cast(gorvak, targets.Get(gorvak.battle, i).position);
        return isAnyCast;
    }
}
