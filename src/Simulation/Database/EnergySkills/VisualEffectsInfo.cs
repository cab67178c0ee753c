using VL2.Database.Input;
using VL2.Database.Skills;
using VL2.Gameplay.Modules;

namespace VL2.Database.EnergySkills;

/// <summary>
/// What is shown while a player aims a skill. If there are several of these objects, the first one that is meant for the viewer counts.
/// </summary>
public sealed class VisualEffectsInfo
{
    public PlayersModule.PlayersFilter showEffectFor;

    /// <summary>Shown at the pointer.</summary>
    public SkillVisualEffect? mouseCursorEffect;

    /// <summary>The input devices for which <see cref="mouseCursorEffect"/> is shown.</summary>
    public InputSource mouseCursorInputMask = InputSource.Any;

    /// <summary>Shown at each target that the skill would hit.</summary>
    public SkillVisualEffect? onHilightEveryObjectEffect;
    public InputSource everyObjectHighlightInputMask = InputSource.Any;
}
