namespace VL2.Gameplay.Modules.Input;

/// <summary>A press on the land with a skill in hand. It is cast where the pointer is let go.</summary>
public sealed class SkillPress(Module input, Player actor, int button = 0) : Gesture(input, actor, button)
{
    public override void Complete() => input.CastSkill();
}
