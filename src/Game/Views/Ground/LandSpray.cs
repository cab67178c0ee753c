using KX;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;
using VL2.Database;
using VL2.Database.Skills;

namespace VL2.Views.Ground;

/// <summary>What rises all the time from something on the land, such as smoke or fireflies. Places are those of its picture.</summary>
public sealed class LandSpray : DataAsset
{
    public EffectSpray[] layers = [];
}

/// <summary>Lets particles rise from something that stands on the land.</summary>
internal static class LandFountain
{
    private const int MostParticles = 60;

    /// <summary>How much of a land, in units of its pictures, the particles of one thing can cover, however large somebody has made them.</summary>
    private const float MostCovered = 400_000;

    /// <summary>Seconds for which a fountain has run before anybody sees it.</summary>
    private const float Before = 4;

    /// <param name="light">The light that falls on the land there.</param>
    public static void Add(Pictures pictures, Sprite thing, LandSpray spray, Color light)
    {
        foreach (var layer in spray.layers)
        {
            var look = layer.ToSpray(CountRoom(pictures, thing, layer)) with
            {
                rate = layer.rate,
                burst = layer.burst,
                loop = true,
                box = new(2 * layer.radius, layer.radius),
                boxCenter = layer.offset,
                color = layer.color * light,
            };
            var fountain = thing.Add(new Emitter(look));
            fountain.randomSeed = 1 + (uint)MathF.Abs(thing.position.x + 7 * thing.position.y); // the same in each picture of the land
            fountain.Simulate(Before, restart: true);
        }
    }

    private static int CountRoom(Pictures pictures, Sprite thing, EffectSpray layer)
    {
        var size = pictures.Get(layer.picture).size * (thing.scale.x * layer.GetLargest());
        return (int)float.Clamp(MostCovered / MathF.Max(1, MathF.Abs(size.x * size.y)), 1, MostParticles);
    }
}
