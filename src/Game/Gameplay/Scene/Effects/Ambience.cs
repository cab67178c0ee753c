using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;
using VL2.Views.Ground;

namespace VL2.Gameplay.Scene.Effects;

/// <summary>Decorates the land with waves, cloud shadows, birds, and particles in the air such as leaves or mist.</summary>
public sealed class Ambience : Node
{
    private const float Wind = 24;

    /// <summary>Seconds of particle movement that are calculated in advance, so that the air isn't empty at the start.</summary>
    private const float WarmUp = 12;

    private static readonly Gradient appearance = Gradient.Between(0.1f, 0.9f);

    private static readonly Spray leaves = new("effect/leaf")
    {
        rate = 1.6f, loop = true, life = (9, 12), speed = (70, 115), direction = (-22, -6), spin = (-120, 120), angle = (0, 360),
        noise = 90, scale = (0.75f, 1.3f), box = new(2400, 1100), boxCenter = new(-400, 190),
        color = new(Color.white, Color.Parse("#c8e07a")), colorOverLife = appearance,
    };

    private static readonly Spray petals = leaves with
    {
        picture = "effect/petal",
        rate = 5,
        scale = (1, 1.6f),
        color = new(Color.white, Color.Parse("#ffe3ea")),
    };

    private static readonly Spray confetti = leaves with
    {
        picture = "effect/confetti",
        rate = 9,
        scale = (0.7f, 1.2f),
        color = new(Color.Parse("#ffd257"), Color.Parse("#f58fb4")),
    };

    private static readonly Spray snow = new("effect/snowflake")
    {
        rate = 30, loop = true, maximum = 350, life = (8, 12), speed = (45, 90), direction = (-100, -60), noise = 80, scale = (0.6f, 1.6f),
        box = new(2800, 1500), boxCenter = new(-100, 300), colorOverLife = appearance,
    };

    private static readonly Spray fireflies = new("effect/firefly")
    {
        rate = 12, loop = true, life = (4, 7), speed = (6, 26), noise = 90, scale = (1.2f, 2.2f), gravity = new(0, 3), box = new(2600, 1400),
        colorOverLife = new(new(0, Color.clear), new(0.2f, Color.white), new(0.4f, Color.white.WithAlpha(0.3f)),
            new(0.6f, Color.white), new(1, Color.clear)),
    };

    private static readonly Spray sand = new("effect/sand")
    {
        rate = 10, loop = true, life = (2, 3.5f), speed = (190, 330), direction = (-8, 2), scale = (0.8f, 1.5f),
        box = new(2600, 1500), boxCenter = new(-300, 0), colorOverLife = new(new(0, Color.clear), new(0.5f, Color.white), new(1, Color.clear)),
    };

    /// <summary>Embers of a fire beyond the horizon.</summary>
    private static readonly Spray embers = new("effect/ember")
    {
        rate = 7, loop = true, life = (4, 8), speed = (40, 95), direction = (5, 50), noise = 110, spin = (-90, 90), angle = (0, 360),
        scale = (0.3f, 0.75f), box = new(2700, 1400), boxCenter = new(-200, -100), colorOverLife = fireflies.colorOverLife,
    };

    private static readonly Spray mist = new("effect/mist")
    {
        rate = 0.8f, loop = true, life = (16, 22), speed = (10, 26), direction = (-4, 4), scale = (1.6f, 2.8f), box = new(2900, 1500),
        colorOverLife = appearance,
    };

    private readonly Rect land;
    private readonly Sprite[] clouds;

    /// <summary>
    /// An emitter for each kind of particles in the air of the map, such as leaves or mist. All emitters follow the camera, but only the one for the
    /// region in the middle of the view emits particles.
    /// </summary>
    private readonly (GroundStyle.AirParticles kind, Emitter view)[] airs;
    private readonly MapCamera camera;

    public Ambience(Pictures pictures, MapCamera camera)
    {
        var ground = camera.ground;
        this.camera = camera;
        land = ground.land;
        ground.flat.Add(new WaterWaves(pictures, ground.scenery));
        clouds = [Cloud(-1500, -150, 2.2f), Cloud(-800, 260, 2.4f), Cloud(60, -300, 2.9f), Cloud(900, 210, 2.1f)];
        airs = [.. ground.scenery.regions.Select(region => region.style.air).Append(ground.scenery.style.air).Distinct()
            .Select(kind => (kind, Add(new Emitter(FindSpray(kind)) { randomSeed = 3 })))];
        Follow();
        foreach (var (_, view) in airs) view.Simulate(WarmUp, restart: true);
        Add(new Birds(pictures, ground.land));

        Sprite Cloud(float x, float y, float scale)
            => Add(new Sprite(pictures.Get("effect/cloud-shadow")) { position = new(x, y), scale = new(scale, scale) });
    }

    protected override void Update(float elapsed)
    {
        Follow();
        foreach (var cloud in clouds)
        {
            var x = cloud.position.x + Wind * elapsed;
            cloud.position = new(x > land.xMax ? x - land.width : x, cloud.position.y);
        }
    }

    private void Follow()
    {
        var here = airs.Length == 1 ? airs[0].kind : camera.ground.GetStyle(camera.shift).air;
        foreach (var (kind, view) in airs) (view.boxCenter, view.intensity) = (view.spray.boxCenter + camera.shift, kind == here ? 1 : 0);
    }

    internal static Spray FindSpray(GroundStyle.AirParticles air) => air switch
    {
        GroundStyle.AirParticles.Petals => petals,
        GroundStyle.AirParticles.Confetti => confetti,
        GroundStyle.AirParticles.Snow => snow,
        GroundStyle.AirParticles.Fireflies => fireflies,
        GroundStyle.AirParticles.Sand => sand,
        GroundStyle.AirParticles.Mist => mist,
        GroundStyle.AirParticles.Embers => embers,
        _ => leaves,
    };
}

/// <summary>Birds that fly across the land now and then, with their shadows on the ground.</summary>
public sealed class Birds : Node
{
    private const float Speed = 170, Height = 170, LongestPause = 25;

    private readonly SpriteBatch spriteBatch;
    private readonly Picture shadow;
    private readonly Picture[] wings;
    private readonly Rect land;
    private Vector2 leader;
    private float direction;
    private int count;
    private float time;

    /// <param name="land">The land over which the birds fly. They start outside of it.</param>
    public Birds(Pictures pictures, Rect land)
    {
        this.land = land;
        spriteBatch = Add(new SpriteBatch());
        shadow = pictures.Get("effect/shadow");
        wings = [pictures.Get("effect/bird-up"), pictures.Get("effect/bird-down")];
        SetOut();
    }

    protected override void Update(float elapsed)
    {
        time += elapsed;
        leader += new Vector2(direction * Speed * elapsed, 12 * elapsed);
        spriteBatch.Clear();
        for (var i = 0; i < count; i++) Fly(i);
        if (direction * leader.x > land.xMax + 200) SetOut();
    }

    /// <summary>Starts a flight from one side of the land to the other. The farther away the birds start, the later they appear.</summary>
    private void SetOut()
    {
        direction = GlobalRandom.Range(0, 2) * 2 - 1;
        count = GlobalRandom.Range(1, 6);
        var away = land.xMax + GlobalRandom.Range(0, LongestPause) * Speed;
        leader = new(-direction * away, GlobalRandom.Range(-500f, 600f));
    }

    /// <summary>Shows one bird. The birds fly in a V behind the first one.</summary>
    private void Fly(int index)
    {
        var (behind, side) = ((index + 1) / 2, index % 2 * 2 - 1);
        var position = leader + new Vector2(-direction * 58 * behind, side * 34 * behind);
        var wingBeat = (int)(time * 4.8f + index * 0.6f) % wings.Length;
        var ground = position - new Vector2(0, Height);
        spriteBatch.Add(new Quad { picture = shadow, position = ground, scale = Vector2.one, color = Color.white.WithAlpha(0.6f) });
        spriteBatch.Add(new Quad { picture = wings[wingBeat], position = position, scale = new(direction, 1), color = Color.white });
    }
}
