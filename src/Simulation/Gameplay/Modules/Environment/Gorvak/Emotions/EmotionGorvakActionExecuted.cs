namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>Something has happened that the giant wanted to do.</summary>
public sealed class EmotionGorvakActionExecuted : EmotionCondition
{
    internal override bool? Judge(GorvakBoss gorvak, in GorvakEvent happened)
        => happened.isActionDone ? true : null;
}
