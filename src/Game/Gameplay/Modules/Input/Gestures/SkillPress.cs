namespace VL2.Gameplay.Modules.Input;

/// <summary>A press on the land with a skill in hand. It is cast where the pointer is let go.</summary>
public sealed class SkillPress(PlayerInput person, int button = 0) : Gesture(person, button)
{
    public override void Complete() => person.skills.CastSkill();
}
