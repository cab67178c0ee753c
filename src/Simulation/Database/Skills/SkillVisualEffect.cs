using KX;

namespace VL2.Database.Skills;

/// <summary>How something that a skill does looks: a few layers, each of which comes, lasts and fades in its own time.</summary>
public sealed class SkillVisualEffect : DatabaseMonoItem<SkillVisualEffect>
{
    /// <summary>The range for which it is drawn; it grows and shrinks with that of the skill. At 0 it always has the same size.</summary>
    public float baseRangeForScale;

    /// <summary>So far the caster and their allies see by it through fog and darkness, at the size in which it is drawn.</summary>
    public float fow;

    /// <summary>So high over its place there is room for signs.</summary>
    public float signHeight = 150;

    /// <summary>At a building it comes with a sign, which says what skill it is and how much of its time is left.</summary>
    public bool progressCooldown;

    public EffectLayer[] layers = [];

    /// <summary>Nothing but the skill knows it, by its name.</summary>
    public SkillVisualEffect() => inDatabase = false;

    /// <summary>How much larger than drawn it is for a skill of such a range.</summary>
    public float GetScale(float range) => baseRangeForScale > 0 && range > 0 ? range / baseRangeForScale : 1;
}

/// <summary>How the number of units at a building tells that a skill changes it.</summary>
public sealed class CountEffect
{
    // It flares up in the first colour when the effect begins, and in the other when it ends.
    public Color begin = Color.white;
    public Color end = Color.white;

    /// <summary>So many seconds pass until it flares up again; 0 if it does so once.</summary>
    public float every;

    /// <summary>How large it is meanwhile.</summary>
    public float size = 1;
}
