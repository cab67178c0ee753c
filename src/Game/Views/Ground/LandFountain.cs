using KX;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;
using VL2.Database.Skills;

namespace VL2.Views.Ground;

/// <summary>Lets particles rise from something that stands on the land.</summary>
internal static class LandFountain
{
    private const int MostParticles = 60;

    /// <summary>So much of a land, in units of its pictures, can be covered by those of one thing, however large somebody has made them.</summary>
    private const float MostCovered = 400_000;

    /// <summary>It has run so many seconds before anybody sees it.</summary>
    private const float Before = 4;

    /// <param name="light">That falls on the land there.</param>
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
