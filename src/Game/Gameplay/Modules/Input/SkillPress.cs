namespace VL2.Gameplay.Modules.Input;

/// <summary>A press on the land with a skill in hand. It is cast where the pointer is let go.</summary>
public sealed class SkillPress(Module input, Player actor) : Gesture(input, actor, 0)
{
    public override void Complete() => input.CastSkill();
}
