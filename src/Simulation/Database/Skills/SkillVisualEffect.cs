using KX;

namespace VL2.Database.Skills;

/// <summary>The look of something that a skill does: a few layers, each of which appears, lasts and fades in its own time.</summary>
public sealed class SkillVisualEffect : DatabaseMonoItem<SkillVisualEffect>
{
    /// <summary>
    /// The skill's range for which the effect is drawn. The effect is scaled with the actual range; at 0 it always has the same size.
    /// </summary>
    public float baseRangeForScale;

    /// <summary>How far the effect lets the caster and their allies see through fog and darkness, before the effect is scaled.</summary>
    public float fow;

    /// <summary>The height above the place of the effect at which there is room for signs.</summary>
    public float signHeight = 150;

    /// <summary>Whether the effect has a sign at buildings, which shows the skill and its remaining time.</summary>
    public bool progressCooldown;

    public EffectLayer[] layers = [];

    /// <summary>Whether a layer has its place above the roof of a building, however high that is.</summary>
    public bool hangsOverRoof => Array.Exists(layers, layer => layer.overRoof);

    /// <summary>Visual effects need no id, since they are only reached through the records that refer to them.</summary>
    public SkillVisualEffect() => inDatabase = false;

    /// <summary>The factor by which the effect is enlarged for a skill of this range.</summary>
    public float GetScale(float range) => baseRangeForScale > 0 && range > 0 ? range / baseRangeForScale : 1;
}

/// <summary>How the number of units at a building flashes, and changes its size, while a skill lasts.</summary>
public sealed class CountEffect
{
    // The colours in which the number flashes when the effect begins, and when it ends.
    public Color begin = Color.white;
    public Color end = Color.white;

    /// <summary>Seconds until the number flashes again; 0 if it flashes once.</summary>
    public float every;

    /// <summary>The size of the number during a flash.</summary>
    public float size = 1;
}
