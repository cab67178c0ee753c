using KX;
using VL2.Database.Skills;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>All on which it depends how an effect looks. Times are in seconds since it began.</summary>
/// <param name="size">The size beside that for which the effect was drawn.</param>
/// <param name="previousTime">The time at the last frame: what is born in between is born now.</param>
/// <param name="end">When the effect ended; endless as long as it goes on.</param>
/// <param name="isLeftward">Whether the effect moves to the left, or has done so last.</param>
/// <param name="rise">How much higher than a hut the building is at which the effect is seen; 0 anywhere else.</param>
internal readonly record struct EffectMoment(Vector2 place, float size, Color owner, float time, float previousTime, float end,
    bool isLeftward = false, float rise = 0)
{
    /// <summary>The same moment as one of the layers takes it.</summary>
    public EffectMoment For(EffectLayer layer) => this with
    {
        place = layer.overRoof ? place + new Vector2(0, rise) : place,
        size = layer.fixedSize ? 1 : size,
    };

    /// <summary>Seconds since the layer began, the last time if it does so again and again; below 0 it is still to come.</summary>
    public float GetAge(EffectLayer layer)
    {
        var age = time - layer.at - (layer.afterEnd ? end : 0);
        if (layer.every <= 0 || age <= 0) return age;
        var lastStart = float.Min(age, float.Max(0, end - layer.at));
        return age - layer.every * MathF.Floor(lastStart / layer.every);
    }

    /// <summary>Whether the layer has begun since the last frame.</summary>
    public bool Begins(EffectLayer layer)
    {
        var age = GetAge(layer);
        return age >= 0 && time - age > previousTime && GetDuration(layer) >= 0;
    }

    /// <summary>How much of a layer is to be seen, from 0 to 1.</summary>
    public float GetStrength(EffectLayer layer)
    {
        var (age, until) = (GetAge(layer), GetDuration(layer));
        if (age < 0 || until < 0) return 0; // what would have begun later never comes
        var coming = layer.appear > 0 ? float.Min(1, age / layer.appear) : 1;
        if (age <= until) return coming;
        return layer.fade > 0 ? coming * float.Max(0, 1 - (age - until) / layer.fade) : 0;
    }

    /// <summary>Whether nothing more comes of an effect that has ended.</summary>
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

    /// <summary>Seconds for which a layer is seen before it fades; below 0 if the effect has ended before the layer could begin.</summary>
    private float GetDuration(EffectLayer layer)
    {
        if (layer.lasts >= 0) return layer.lasts;
        return layer.afterEnd ? 0 : end - layer.at;
    }
}
