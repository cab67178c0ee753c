/*
 * Shows fire on the tufts that the state of the match marks as burning. Show moves the height of
 * each tuft's flames towards 1 or 0, then Burn draws the light and flames while that height is
 * above 0, and Smoke adds particles and sound while the tuft burns. The tufts, their heights and
 * the grass in the state share one index, so their order must agree. Elapsed time drives
 * everything here, so passing 0 freezes the flames and starts no new smoke or sound.
 */
using KX;
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;

namespace VL2.Gameplay.Scene.Grass;

/// <summary>The flames on burning grass, with their light on the ground, smoke and sound.</summary>
internal sealed class GrassFlames(GameplayComponent root, Vector2[] tufts)
{
    /// <summary>Seconds until the flames of a tuft reach their full height.</summary>
    private const float FlareTime = 0.5f;

    private const float PicturesPerSecond = 9;
    /// <summary>
    /// Average number of particles per second for each burning tuft.
    /// </summary>
    private const float SmokeRate = 1.6f, EmberRate = 1.2f;

    /// <summary>Where the flames of a tuft burn, and how large they are.</summary>
    private static readonly (Vector2 position, float size)[] places = [(new(-22, 5), 0.75f), (new(20, 3), 0.85f), (new(0, -8), 1.05f)];

    private static readonly SoundId crackling = "match/grass-fire";

    private static readonly Spray soot = new("effect/smoke")
    {
        maximum = 300, life = (1.8f, 3), speed = (30, 60), direction = (60, 85), scale = (0.9f, 1.6f), angle = (0, 360), spin = (-25, 25),
        gravity = new(14, 0), noise = 45, box = new(60, 16), boxCenter = new(0, 70), color = Color.Parse("#5d4d45"),
        scaleOverLife = new(new(0, 0.4f), new(1, 1.8f)),
        colorOverLife = new(new(0, Color.white.WithAlpha(0)), new(0.2f, Color.white.WithAlpha(0.5f)), new(1, Color.white.WithAlpha(0))),
    };

    private static readonly Spray sparks = new("effect/firefly")
    {
        maximum = 200, life = (0.8f, 1.8f), speed = (50, 130), direction = (55, 110), noise = 150, scale = (0.7f, 1.3f), box = new(70, 20),
        boxCenter = new(0, 30), color = new(Color.Parse("#ffd257"), Color.Parse("#ff8a3a")),
        colorOverLife = new(new(0.5f, Color.white), new(1, Color.clear)),
    };

    private readonly Picture[] flames = [.. Enumerable.Range(1, 4).Select(i => root.pictures.Get($"effect/flame/{i}"))];
    private readonly Picture light = root.pictures.Get("effect/fire-light");
    private readonly SpriteBatch lights = root.layers.flat.Add(new SpriteBatch());
    /// <summary>
    /// One emitter serves all tufts, and each call of Emit passes the place of the tuft.
    /// </summary>
    private readonly Emitter smoke = root.layers.above.Add(new Emitter(soot));
    private readonly Emitter embers = root.layers.above.Add(new Emitter(sparks));

    /// <summary>How high the flames of each tuft are, from 0 to 1.</summary>
    private readonly float[] heights = new float[tufts.Length];
    private float time;

    public void Show(float elapsed)
    {
        lights.Clear();
        time += elapsed;
        var state = root.battle.currentState.grass;
        for (var i = 0; i < tufts.Length; i++)
        {
            var isBurning = state[i].isBurning;
            // A frame of 0.1 seconds changes the height by 0.2, so flames rise or die down in five
            // such frames.
            heights[i] = float.Clamp(heights[i] + (isBurning ? elapsed : -elapsed) / FlareTime, 0, 1);
            if (heights[i] > 0) Burn(tufts[i], heights[i], i);
            // Smoke ends as soon as the burning does, while the flames still need FlareTime to
            // sink.
            if (isBurning) Smoke(tufts[i], elapsed);
        }
    }

    private void Burn(Vector2 tuft, float height, int index)
    {
        var flicker = 1 + 0.1f * MathF.Sin(time * 17 + index);
        lights.Add(new() { picture = light, position = tuft, scale = Vector2.one, color = Color.white.WithAlpha(height * flicker * 0.6f) });
        for (var i = 0; i < places.Length; i++)
        {
            var (position, size) = places[i];
            // The index and i shift the sequence, so neighbouring flames show different pictures.
            // At 2 seconds, tuft 5 and flame 1 give (18 + 5 + 1) % 4 = 0.
            var picture = flames[((int)(time * PicturesPerSecond) + index + i) % flames.Length];
            size *= height * (1 + 0.15f * MathF.Sin(time * 11 + index * 2 + i * 3));
            // The picture is raised in proportion to its size, so its foot stays in place while it
            // grows: 100 high at size 0.5 is raised by 21. The depth leaves this out and follows
            // the foot.
            root.layers.standing.Add(new()
            {
                picture = picture,
                position = tuft + position + new Vector2(0, picture.size.y * 0.42f * size),
                scale = new(size, size),
                color = Color.white,
                depth = tuft.y + position.y,
            });
        }
    }

    private void Smoke(Vector2 tuft, float elapsed)
    {
        // Multiplying by the elapsed time makes the rate independent of the frame rate: 1.6 * 0.02
        // is a chance of 3.2% in a frame of 0.02 seconds. A call emits at most one particle of
        // each kind.
        if (GlobalRandom.Range(0f, 1f) < SmokeRate * elapsed) smoke.Emit(1, tuft);
        if (GlobalRandom.Range(0f, 1f) < EmberRate * elapsed) embers.Emit(1, tuft);
        // Each burning tuft crackles about once per second on average.
        if (GlobalRandom.Range(0f, 1f) < elapsed) root.PlaySound(crackling, null, tuft);
    }
}
