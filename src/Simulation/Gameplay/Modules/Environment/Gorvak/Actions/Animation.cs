namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>Only a movement.</summary>
public sealed class Animation : GorvakAction
{
    internal override bool Execute(GorvakBoss gorvak, in GorvakTargets targets) => true;
}
