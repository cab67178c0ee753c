using KX;
using VL2.Database.Skills;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>The state of a visual effect at one moment. Times are in seconds since the effect began.</summary>
/// <param name="size">The scale relative to the size for which the effect was drawn.</param>
/// <param name="previousTime">The time of the previous frame: particles for the time in between are emitted now.</param>
/// <param name="end">When the effect ended; infinite while it lasts.</param>
/// <param name="isLeftward">Whether the last movement of the effect was to the left.</param>
/// <param name="rise">How much higher layers above the roof are drawn because the building is taller than a hut.</param>
internal readonly record struct EffectMoment(Vector2 place, float size, Color owner, float time, float previousTime, float end,
    bool isLeftward = false, float rise = 0)
{
    /// <summary>The same moment with the position and size for one of the layers.</summary>
    public EffectMoment For(EffectLayer layer) => this with
    {
        place = layer.overRoof ? place + new Vector2(0, rise) : place,
        size = layer.fixedSize ? 1 : size,
    };

    /// <summary>Seconds since the layer began, or since its last repetition; negative before it begins.</summary>
    public float GetAge(EffectLayer layer)
    {
        var age = time - layer.at - (layer.afterEnd ? end : 0);
        if (layer.every <= 0 || age <= 0) return age;
        var lastStart = float.Min(age, float.Max(0, end - layer.at));
        return age - layer.every * MathF.Floor(lastStart / layer.every);
    }

    /// <summary>Whether the layer, or a repetition of it, has begun since the last frame.</summary>
    public bool Begins(EffectLayer layer)
    {
        var age = GetAge(layer);
        return age >= 0 && time - age > previousTime && GetDuration(layer) >= 0;
    }

    /// <summary>The visibility of a layer, from 0 to 1.</summary>
    public float GetStrength(EffectLayer layer)
    {
        var (age, until) = (GetAge(layer), GetDuration(layer));
        if (age < 0 || until < 0) return 0; // the layer hasn't begun yet, or never will because the effect has ended
        var coming = layer.appear > 0 ? float.Min(1, age / layer.appear) : 1;
        if (age <= until) return coming;
        return layer.fade > 0 ? coming * float.Max(0, 1 - (age - until) / layer.fade) : 0;
    }

    /// <summary>Whether an effect has ended and all of its layers have faded out.</summary>
    public bool IsOver(SkillVisualEffect effect)
    {
        if (time < end) return false;
        foreach (var layer in effect.layers)
        {
            var duration = GetDuration(layer);
            if (duration >= 0 && GetAge(layer) < duration + layer.fade) return false;
        }
        return true;
    }

    /// <summary>Seconds for which a layer is shown before it fades; negative if the effect has ended before the layer could begin.</summary>
    private float GetDuration(EffectLayer layer)
    {
        if (layer.lasts >= 0) return layer.lasts;
        return layer.afterEnd ? 0 : end - layer.at;
    }
}
