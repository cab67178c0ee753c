using KX;

namespace VL2.Database.Skills;

/// <summary>A visual effect, which consists of one or more layers.</summary>
public sealed class SkillVisualEffect : DatabaseMonoItem<SkillVisualEffect>
{
    /// <summary>The range at which the effect has its original size; 0 for an effect that is never scaled.</summary>
    public float baseRangeForScale;

    /// <summary>The radius in which the effect reveals the map to the caster's side. It is scaled with the effect.</summary>
    public float fow;

    /// <summary>How high above the effect's position the skill's icon has to be, so that it doesn't cover the effect.</summary>
    public float signHeight = 150;

    /// <summary>Whether an icon beside each affected building shows the skill's remaining time.</summary>
    public bool progressCooldown;

    public EffectLayer[] layers = [];

    /// <summary>Whether any layer belongs above a roof.</summary>
    public bool hangsOverRoof => Array.Exists(layers, layer => layer.overRoof);

    /// <summary>Visual effects need no id, since they are only reached through the records that refer to them.</summary>
    public SkillVisualEffect() => inDatabase = false;

    /// <summary>The scale of the effect for a skill with this range.</summary>
    public float GetScale(float range) => baseRangeForScale > 0 && range > 0 ? range / baseRangeForScale : 1;
}

/// <summary>How the number of units at a building flashes, and changes its size, while a skill lasts.</summary>
public sealed class UnitCountFlash
{
    // The colours of the flashes when the effect begins and when it ends; white for no flash.
    public Color begin = Color.white;
    public Color end = Color.white;

    /// <summary>Seconds between repetitions of the first flash; 0 for no repetition.</summary>
    public float every;

    /// <summary>The scale of the number while the effect lasts.</summary>
    public float size = 1;
}
