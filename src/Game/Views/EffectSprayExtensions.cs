using KX;
using Stage.Particles;
using VL2.Database.Skills;

namespace VL2.Views;

/// <summary>Creates particle settings from a record.</summary>
internal static class EffectSprayExtensions
{
    /// <param name="maximum">The largest number of particles at the same time.</param>
    public static Spray ToSpray(this EffectSpray layer, int maximum) => new(layer.picture)
    {
        maximum = maximum,
        life = Pair(layer.life), speed = Pair(layer.speed), direction = Pair(layer.direction), scale = Pair(layer.scale),
        angle = Pair(layer.angle), spin = Pair(layer.spin), gravity = layer.gravity, drag = layer.drag, noise = layer.noise,
        scaleOverLife = layer.sizeOverLife, colorOverLife = layer.colorOverLife,
    };

    /// <summary>The scale of the layer's largest particles.</summary>
    public static float GetLargest(this EffectSpray layer)
        => layer.scale.y * (layer.sizeOverLife?.keys.Select(key => key.value).DefaultIfEmpty(1).Max() ?? 1);

    private static (float, float) Pair(Vector2 range) => (range.x, range.y);
}
