using KX;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;
using VL2.Database;
using VL2.Database.Skills;

namespace VL2.Views.Ground;

/// <summary>The particles that a thing on the land emits continuously, such as smoke or fireflies.</summary>
public sealed class LandSpray : DataAsset
{
    public EffectSpray[] layers = [];
}

/// <summary>Adds particle emitters to things that stand on the land.</summary>
internal static class LandEmitters
{
    private const int MaxParticles = 60;

    /// <summary>
    /// The total area that the particles of a layer may cover, in square units of the map. This limits their number, because players can make
    /// particles of any size for their own maps.
    /// </summary>
    private const float MaxCovered = 400_000;

    /// <summary>Seconds for which an emitter is simulated before it is shown.</summary>
    private const float Before = 4;

    /// <param name="light">The light on the particles.</param>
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
            fountain.randomSeed = 1 + (uint)MathF.Abs(thing.position.x + 7 * thing.position.y); // the same particles in each picture of the land
            fountain.Simulate(Before, restart: true);
        }
    }

    private static int CountRoom(Pictures pictures, Sprite thing, EffectSpray layer)
    {
        var size = pictures.Get(layer.picture).size * (thing.scale.x * layer.GetLargest());
        return (int)float.Clamp(MaxCovered / MathF.Max(1, MathF.Abs(size.x * size.y)), 1, MaxParticles);
    }
}
