namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>Something that he wanted to do has happened.</summary>
public sealed class EmotionGorvakActionExecuted : EmotionCondition
{
    internal override bool? Judge(GorvakBoss gorvak, in GorvakEvent happened)
        => happened.isActionDone ? true : null;
}
