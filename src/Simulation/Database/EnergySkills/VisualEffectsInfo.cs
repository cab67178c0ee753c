using VL2.Database.Input;
using VL2.Database.Skills;
using VL2.Gameplay.Modules;

namespace VL2.Database.EnergySkills;

/// <summary>What a player sees while aiming. If a skill has several of these, the first counts that is for this player.</summary>
public sealed class VisualEffectsInfo
{
    public PlayersModule.PlayersFilter showEffectFor;

    /// <summary>What is seen at the pointer.</summary>
    public SkillVisualEffect? mouseCursorEffect;

    /// <summary>The devices with which the player sees something at the pointer. A finger would cover what is small.</summary>
    public InputSource mouseCursorInputMask = InputSource.Any;

    /// <summary>What is seen at everybody whom the skill would hit.</summary>
    public SkillVisualEffect? onHilightEveryObjectEffect;
    public InputSource everyObjectHighlightInputMask = InputSource.Any;
}
