namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>A movement that changes nothing in the match.</summary>
public sealed class Animation : GorvakAction
{
    internal override bool Execute(GorvakBoss gorvak, in GorvakTargets targets) => true;
}
