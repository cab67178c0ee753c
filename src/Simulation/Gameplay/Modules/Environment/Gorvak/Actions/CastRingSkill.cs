namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>A skill that goes out from the giant himself.</summary>
public sealed class CastRingSkill : GorvakSkillAction
{
    internal override bool Execute(GorvakBoss gorvak, in GorvakTargets targets) => Cast(gorvak, gorvak.config.position);
}
