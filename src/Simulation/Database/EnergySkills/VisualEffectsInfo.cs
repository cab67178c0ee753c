using VL2.Database.Input;
using VL2.Database.Skills;
using VL2.Gameplay.Modules;

namespace VL2.Database.EnergySkills;

/// <summary>What a player sees while aiming. If a skill has several of these, the first counts that is for this player.</summary>
public sealed class VisualEffectsInfo
{
    public PlayersModule.PlayersFilter showEffectFor;

    /// <summary>The look at the pointer.</summary>
    public SkillVisualEffect? mouseCursorEffect;

    /// <summary>The devices with which the look at the pointer is shown. A finger would cover a small one.</summary>
    public InputSource mouseCursorInputMask = InputSource.Any;

    /// <summary>The look at everybody whom the skill would hit.</summary>
    public SkillVisualEffect? onHilightEveryObjectEffect;
    public InputSource everyObjectHighlightInputMask = InputSource.Any;
}
