using KX;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>A skill for when the player's army is in much better spirits than that of the opponent.</summary>
public sealed class AverageMoral : GorvakSkillAction
{
    /// <summary>How many more stars than the opponent the player must have.</summary>
    public float moraleStarDiff = 1;

    internal override bool CanStart(GorvakBoss gorvak)
        => base.CanStart(gorvak) && gorvak.player.morale.GetMoraleStarsCount() - gorvak.bot.morale.GetMoraleStarsCount() >= moraleStarDiff;

    internal override bool Execute(GorvakBoss gorvak, in GorvakTargets targets) => Cast(gorvak, Vector2.zero);
}
