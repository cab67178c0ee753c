using VL2.Database.Skills;

namespace VL2.Database;

/// <summary>What players see of a hero in that look during a battle, beside the usual or in its place. The rules don't know it.</summary>
public sealed class SkinEffects
{
    /// <summary>On the roof of each building that they lead, from when they have taken it.</summary>
    public SkillVisualEffect? roofEffect;

    /// <summary>Where they cast a skill.</summary>
    public SkillVisualEffect? castEffect;

    /// <summary>Other looks of what their skills do.</summary>
    public Replacement[] replacements = [];

    public struct Replacement
    {
        public SkillVisualEffect? usual;
        public SkillVisualEffect? effect;
    }
}
