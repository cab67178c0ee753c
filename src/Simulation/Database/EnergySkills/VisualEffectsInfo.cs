using VL2.Database.Input;
using VL2.Database.Skills;
using VL2.Gameplay.Modules;

namespace VL2.Database.EnergySkills;

/// <summary>What a player sees while aiming. Of several such looks the first counts that is for this player.</summary>
public sealed class VisualEffectsInfo
{
    public PlayersModule.PlayersFilter showEffectFor;

    /// <summary>The look at the pointer.</summary>
    public SkillVisualEffect? mouseCursorEffect;

    /// <summary>A finger, for one, would cover what is small.</summary>
    public InputSource mouseCursorInputMask = InputSource.Any;

    /// <summary>The look at everybody whom the skill would hit.</summary>
    public SkillVisualEffect? onHilightEveryObjectEffect;
    public InputSource everyObjectHighlightInputMask = InputSource.Any;
}
