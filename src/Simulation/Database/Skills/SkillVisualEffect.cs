using KX;

namespace VL2.Database.Skills;

/// <summary>How something that a skill does looks: a few layers, each of which comes, lasts and fades in its own time.</summary>
public sealed class SkillVisualEffect : DatabaseMonoItem<SkillVisualEffect>
{
    /// <summary>The range for which it is drawn; it grows and shrinks with that of the skill. At 0 it always has the same size.</summary>
    public float baseRangeForScale;

    /// <summary>How far the caster and their allies see by the effect through fog and darkness, at the size in which it is drawn.</summary>
    public float fow;

    /// <summary>The height over the place of the effect at which there is room for signs.</summary>
    public float signHeight = 150;

    /// <summary>At a building the effect comes with a sign, which says what skill it is and how much of its time is left.</summary>
    public bool progressCooldown;

    public EffectLayer[] layers = [];

    /// <summary>Whether a part of it has its place over the roof of a building, however high that is.</summary>
    public bool hangsOverRoof => Array.Exists(layers, layer => layer.overRoof);

    /// <summary>Looks need no id: whatever refers to them names them.</summary>
    public SkillVisualEffect() => inDatabase = false;

    /// <summary>How much larger than drawn the effect is for a skill of this range.</summary>
    public float GetScale(float range) => baseRangeForScale > 0 && range > 0 ? range / baseRangeForScale : 1;
}

/// <summary>How the number of units at a building tells that a skill changes it.</summary>
public sealed class CountEffect
{
    // The colours in which the number flares up: one when the effect begins, the other when it ends.
    public Color begin = Color.white;
    public Color end = Color.white;

    /// <summary>The seconds until the number flares up again; 0 if it does so once.</summary>
    public float every;

    /// <summary>How large it is meanwhile.</summary>
    public float size = 1;
}
