/*
 * Draws rain and the puddles that come with it, both driven by the weather of the battle. Rain
 * creates its tint, drops, splashes and sound once, then sets their strength in its updates: the
 * visuals go by the puddle value, the sound by the puddle state. Puddles chooses its places once
 * in the constructor and refills its sprite batch from those unscaled quads. The two nodes share
 * no state with each other.
 */
using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;
using VL2.Database;
using VL2.Database.Map;
using VL2.Managers;
using VL2.Views.Ground;
using static VL2.Gameplay.Modules.Environment.Weather;

namespace VL2.Gameplay.Scene.Weather;

/// <summary>Falling drops with splashes, on darkened land.</summary>
internal sealed class Rain : Node
{
    // All drops have the same size, because without a graphics card it is slow to draw a picture in many different sizes
    private static readonly Spray falling = new("effect/rain")
    {
        life = (0.4f, 0.55f), speed = (1500, 1800), direction = (-98, -98),
        colorOverLife = new(new(0, Color.white.WithAlpha(0.4f)), new(0.3f, Color.white), new(1, Color.white)),
    };

    private static readonly Spray splashing = new("effect/splash")
    {
        life = (0.3f, 0.45f), scale = (0.55f, 0.55f), colorOverLife = new(new(0, Color.white.WithAlpha(0.8f)), new(1, Color.white.WithAlpha(0))),
    };

    private static readonly Color wetness = Color.Parse("#16304a").WithAlpha(0.26f);

    private readonly Battle battle;
    private readonly ScreenTint wet;
    private readonly WeatherParticles drops;
    private readonly WeatherParticles splashes;
    private readonly RepeatingSound sound;
    private bool wasRaining;

    public Rain(GameplayComponent root)
    {
        // Must be set first, because the parameters used below are read through it.
        battle = root.battle;
        // At index 0 the tint lies beneath the rest of the flat layer, so it darkens the land but
        // not the splashes.
        wet = root.layers.flat.Insert(0, new ScreenTint(root.camera));
        splashes = root.layers.flat.Add(new WeatherParticles(root.camera, splashing, parameters.maxRainParticles / 2));
        sound = new(battle, parameters.rainSfxVolMax, seconds: (3, 3));
        drops = Add(new WeatherParticles(root.camera, falling, parameters.maxRainParticles));
    }

    private BattleParametersInfo.Weather parameters => battle.parameters.weather;

    protected override void Update(float elapsed)
    {
        var values = battle.environment.weather.values;
        var fullness = float.Clamp(values.puddlesValue, 0, 1);
        wet.color = wetness.WithAlpha(wetness.a * fullness);
        drops.amount = splashes.amount = fullness;
        var isRaining = values.puddlesState is PuddlesState.Filling or PuddlesState.Wet;
        // Called in dry weather too, so that the pause since the last repetition keeps running
        // down.
        sound.Update(isRaining, elapsed);
        // Plays once, in the first update without rain, because wasRaining is overwritten right
        // after.
        if (wasRaining && !isRaining) AudioManager.Play(parameters.rainSfxVolMute);
        wasRaining = isRaining;
    }
}

/// <summary>Puddles that grow in the rain and shrink afterwards. The large ones slow down armies.</summary>
internal sealed class Puddles : Node
{
    /// <summary>
    /// The number of attempts, not of puddles: positions that fail the tests in FindPlaces are
    /// dropped without a substitute.
    /// </summary>
    private const int Count = 60;
    private const float FromBuildings = 130;
    private const float PictureWidth = 170;

    private readonly Battle battle;
    private readonly SpriteBatch spriteBatch;
    private readonly Quad[] full;

    public Puddles(GameplayComponent root)
    {
        battle = root.battle;
        spriteBatch = Add(new SpriteBatch());
        var (camera, isRainy) = (root.camera, battle.setup.startParameters.mapWeather.HasFlag(MapWeather.Rain));
        // Disposed when the constructor ends. FindHollows runs lazily and reads it, so its results
        // have to be spread into the array before that.
        using var barriers = BarrierFinder.Find(camera.ground.scenery);
        // Widths run from 85 to just under 153 and the two shapes alternate: index 0 gives 85 with
        // shape 1, index 1 gives about 127 with shape 2. Only these small puddles depend on the
        // rain flag.
        var small = (isRainy ? FindPlaces(camera, barriers) : [])
            .Select((position, i) => Lay(position, PictureWidth * (0.5f + 0.4f * (i * 0.618f % 1)), 1 + i % 2));
        full = [.. small, .. FindHollows(camera.map.zones, barriers).Select(hollow => Lay(hollow.center, hollow.width, 1))];

        Quad Lay(Vector2 position, float width, int shape)
            => new() { picture = root.pictures.Get($"effect/puddle-{shape}"), position = position, scale = Vector2.one * (width / PictureWidth) };
    }

    protected override void Update(float elapsed)
    {
        var fullness = float.Clamp(battle.environment.weather.GetPuddlesSlowdownFactor(), 0, 1);
        // Cleared before the early return, or the last puddles would stay on dry land.
        spriteBatch.Clear();
        if (fullness <= 0) return;
        // At a fullness of 0.25 a puddle has 0.55 of its size and half its opacity; from 0.5 on it
        // is opaque and only grows.
        foreach (var quad in full)
            spriteBatch.Add(quad with { scale = quad.scale * (0.4f + 0.6f * fullness), color = Color.white.WithAlpha(float.Min(1, fullness * 2)) });
    }

    /// <summary>The zones of shallow water on otherwise dry land. Each is shown as a puddle.</summary>
    private static IEnumerable<(Vector2 center, float width)> FindHollows(MapZonesModule zones, SKPath barriers)
    {
        foreach (var zone in zones.list)
        {
            // Water and Slowdown must both be set and Obstacle must not; other flags don't matter.
            if ((zone.zoneType & (ZoneType.Water | ZoneType.Slowdown | ZoneType.Obstacle)) != (ZoneType.Water | ZoneType.Slowdown)) continue;
            zone.polygon.GetBound(out var center, out var size);
            var at = GroundCoordinates.ToPicture(center);
            if (!barriers.Contains(at.X, at.Y)) yield return (center, size.x);
        }
    }

    /// <summary>Finds random positions on dry land that aren't near a building. A map always gets the same ones.</summary>
    private static List<Vector2> FindPlaces(MapCamera camera, SKPath barriers)
    {
        // Each attempt takes two random numbers before it is tested, so a rejected position
        // doesn't move the later ones.
        var (random, land) = (new Random(camera.ground.scenery.seed), camera.ground.land);
        List<Vector2> positions = [];
        for (var i = 0; i < Count; i++)
        {
            var position = new Vector2(land.xMin + random.NextSingle() * land.width, land.yMin + random.NextSingle() * land.height);
            var at = GroundCoordinates.ToPicture(position);
            // Tests four points around the middle, in picture coordinates, so that a puddle
            // doesn't reach over a barrier.
            var isDry = !barriers.Contains(at.X - 90, at.Y) && !barriers.Contains(at.X + 90, at.Y)
                && !barriers.Contains(at.X, at.Y - 40) && !barriers.Contains(at.X, at.Y + 40);
            if (isDry && !camera.map.points.list.Exists(point => Vector2.Distance(point.position, position) < FromBuildings)) positions.Add(position);
        }
        return positions;
    }
}
