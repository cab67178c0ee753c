using System.Runtime.CompilerServices;
using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Views.Ground;

namespace VL2.Gameplay.Scene.Effects;

/// <summary>Waves that appear and disappear on the water.</summary>
public sealed class WaterWaves : Node
{
    /// <summary>The area of the water's bounding box per random position that is tried for a wave.</summary>
    private const float Area = 5500;

    /// <summary>
    /// The maximum number of positions that are tried. It limits the waves on a large sea, because each wave costs time in every frame.
    /// </summary>
    private const int Most = 450;

    /// <summary>The positions of the waves for each map, cached because they are slow to calculate.</summary>
    private static readonly ConditionalWeakTable<MapScenery, Vector2[]> known = [];

    private readonly SpriteBatch spriteBatch;
    private readonly Vector2[] positions;
    private float time;

    public WaterWaves(Pictures pictures, MapScenery scenery)
    {
        spriteBatch = Add(new SpriteBatch());
        positions = GetPositions(scenery);
        foreach (var _ in positions) spriteBatch.Add(new Quad { picture = pictures.Get("effect/wave") });
    }

    /// <summary>The positions of the waves. Can be called by any thread, to calculate them in advance.</summary>
    public static Vector2[] GetPositions(MapScenery scenery) => known.GetValue(scenery, _ => scenery.style.frozen ? [] : FindPlaces(scenery));

    protected override void Update(float elapsed)
    {
        time += elapsed;
        for (var i = 0; i < positions.Length; i++)
        {
            var phase = time * 0.45f + i * 0.618f;
            var age = phase - MathF.Floor(phase);
            ref var quad = ref spriteBatch.Quads[i];
            quad.position = positions[i] + new Vector2(24 * age, 0);
            quad.scale = Vector2.one * (0.5f + 0.3f * MathF.Sin(age * MathF.PI));
            quad.color = Color.white.WithAlpha(0.7f * MathF.Sin(age * MathF.PI));
        }
    }

    /// <summary>Finds random positions away from the banks. They are the same each time for a map.</summary>
    private static Vector2[] FindPlaces(MapScenery scenery)
    {
        using var water = GroundCoordinates.Join(scenery.water, except: [.. scenery.isles, .. scenery.bridges]);
        var (random, bounds) = (new Random(scenery.seed), water.Bounds);
        List<Vector2> found = [];
        for (var i = 0; i < MathF.Min(bounds.Width * bounds.Height / Area, Most); i++)
        {
            var x = bounds.Left + random.NextSingle() * bounds.Width;
            var y = bounds.Top + random.NextSingle() * bounds.Height;
            var isFarFromBanks = water.Contains(x - 40, y) && water.Contains(x + 60, y) && water.Contains(x, y - 30);
            if (isFarFromBanks) found.Add(GroundCoordinates.ToWorld(new(x, y)));
        }
        return [.. found];
    }
}
