namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>The match itself has cast a skill for one of the two sides, as it does for the giant.</summary>
public sealed class EmotionSkillActivated : EmotionCondition
{
    public bool castedByPlayer;
    public bool castedByBot;

    internal override bool? Judge(GorvakBoss gorvak, in GorvakEvent happened)
        => happened.caster is { } caster ? (castedByBot && caster == gorvak.bot) || (castedByPlayer && caster == gorvak.player) : null;
}
