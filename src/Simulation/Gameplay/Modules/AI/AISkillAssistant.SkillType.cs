/*
 * Holds the skill kinds; None, being zero, is an unset field's value.
 */
namespace VL2.Gameplay.Modules.AI;

public static partial class AISkillAssistant
{
    public enum SkillType
    {
        None,
    }
}
