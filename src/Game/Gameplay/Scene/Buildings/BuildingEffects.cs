using KX;
using Stage.Particles;
using Stage.Scene;

namespace VL2.Gameplay.Scene;

/// <summary>The particles of all buildings. Each kind of particle has one emitter for all buildings.</summary>
public sealed class BuildingEffects(Node ground, Node air)
{
    private static readonly Color soot = Color.Parse("#54453f");

    internal static readonly Spray smoke = new("effect/smoke")
    {
        maximum = 160, life = (2.2f, 3.4f), speed = (16, 26), direction = (62, 84), scale = (0.5f, 0.8f), angle = (0, 360), spin = (-20, 20),
        gravity = new(7, 0), scaleOverLife = new(new(0, 0.3f), new(1, 1.5f)),
        colorOverLife = new(new(0, Color.white.WithAlpha(0)), new(0.15f, Color.white.WithAlpha(0.75f)), new(1, Color.white.WithAlpha(0))),
    };

    private static readonly Spray dust = new("effect/smoke")
    {
        maximum = 200, life = (0.4f, 0.9f), speed = (40, 130), direction = (0, 180), scale = (0.5f, 1.2f), angle = (0, 360), spin = (-90, 90),
        drag = 4, scaleOverLife = new(new(0, 0.5f), new(1, 1.3f)),
        colorOverLife = new(new(0, Color.white), new(0.5f, Color.white.WithAlpha(0.8f)), new(1, Color.white.WithAlpha(0))),
    };

    /// <summary>Hides the foot of a building while its picture is replaced.</summary>
    private static readonly Spray cloud = dust with
    {
        life = (0.45f, 0.85f),
        speed = (30, 120),
        scale = (1.4f, 2.4f),
        box = new(120, 16),
        scaleOverLife = new(new(0, 0.8f), new(0.3f, 1), new(1, 0.4f)),
    };

    private static readonly Spray sparks = new("effect/spark")
    {
        maximum = 120, life = (0.6f, 1.1f), speed = (120, 300), direction = (35, 145), scale = (0.7f, 1.4f), spin = (-200, 200),
        gravity = new(0, -330),
        drag = 0.8f, colorOverLife = new(new(0.6f, Color.white), new(1, Color.clear)),
    };

    private static readonly Spray confetti = new("effect/confetti")
    {
        maximum = 240, life = (1, 1.9f), speed = (150, 420), direction = (50, 130), scale = (0.7f, 1.2f), angle = (0, 360), spin = (-500, 500),
        gravity = new(0, -300), drag = 1.8f, box = new(70, 30), colorOverLife = new(new(0.7f, Color.white), new(1, Color.clear)),
    };

    private static readonly Spray snores = new("effect/snore")
    {
        maximum = 60, life = (1.2f, 1.6f), speed = (26, 38), direction = (50, 75), scale = (0.9f, 1.2f),
        scaleOverLife = new(new(0, 0.4f), new(1, 1.3f)), colorOverLife = new(new(0, Color.white), new(0.7f, Color.white), new(1, Color.clear)),
    };

    private static readonly Spray splinters = new("effect/splinter")
    {
        maximum = 160, life = (0.5f, 0.9f), speed = (120, 320), direction = (20, 160), scale = (0.6f, 1.3f), angle = (0, 360), spin = (-500, 500),
        gravity = new(0, -800), box = new(120, 60), colorOverLife = new(new(0.7f, Color.white), new(1, Color.clear)),
    };

    private static readonly Spray rings = new("effect/ring")
    {
        maximum = 20, life = (0.6f, 0.6f), scaleOverLife = new(new(0, 0.3f), new(1, 1.7f)),
        colorOverLife = new(new(0, Color.white), new(0.4f, Color.white), new(1, Color.clear)),
    };

    private readonly Emitter waves = ground.Add(new Emitter(rings));
    private readonly Emitter smokes = air.Add(new Emitter(smoke));
    private readonly Emitter dusts = air.Add(new Emitter(dust));
    private readonly Emitter clouds = air.Add(new Emitter(cloud));
    private readonly Emitter sparkles = air.Add(new Emitter(sparks));
    private readonly Emitter papers = air.Add(new Emitter(confetti));
    private readonly Emitter letters = air.Add(new Emitter(snores));
    private readonly Emitter ice = air.Add(new Emitter(splinters));

    public void Smoke(Vector2 position, bool isBurning)
    {
        smokes.startColor = isBurning ? soot : Color.white;
        smokes.Emit(1, position);
    }

    /// <summary>Dust and sparks at a blow of a hammer.</summary>
    public void Hammer(Vector2 position)
    {
        dusts.Emit(2, position);
        sparkles.Emit(1, position);
    }

    /// <summary>A letter Z that rises from a snoring building.</summary>
    public void Snore(Vector2 position) => letters.Emit(1, position);

    /// <summary>Splinters when the ice around a building breaks.</summary>
    public void Thaw(Vector2 position) => ice.Emit(22, position + new Vector2(0, 60));

    /// <summary>A cloud of dust, for example while the picture of a building is replaced.</summary>
    public void Change(Vector2 position) => clouds.Emit(16, position);

    /// <summary>Sparks when a building has changed but kept its owner.</summary>
    public void Complete(Vector2 position) => sparkles.Emit(14, position + new Vector2(0, 60));

    /// <summary>A ring and confetti when a building gets a new owner.</summary>
    public void Capture(Vector2 position, Color owner, bool isCelebrated)
    {
        waves.startColor = owner;
        waves.Emit(1, position);
        papers.startColor = new(owner, Color.Lerp(owner, Color.white, 0.6f));
        papers.Emit(isCelebrated ? 45 : 20, position + new Vector2(0, 80));
    }
}
