/*
 * Shows a thunderstorm from the lightning values of the battle. Thunderstorm fades two tints in
 * and out, and when its detector reports a new strike it starts the bolt, adds a burn mark and may
 * play a sound. LightningBolt builds its ribbons once per strike; afterwards its age alone decides
 * how bright they, the light and the flash are. Burn marks age separately and outlast the bolt.
 */
using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;
using VL2.Managers;
using static VL2.Gameplay.Modules.Environment.Weather;

namespace VL2.Gameplay.Scene.Weather;

/// <summary>A darkened sky with lightning that strikes at the positions from the simulation. Burn marks stay on the ground for a while.</summary>
internal sealed class Thunderstorm : Node
{
    /// <summary>How fast it gets dark and bright again, per second.</summary>
    private const float Darkening = 0.4f;
    /// <summary>
    /// In seconds. A mark is opaque for the first 17, half faded at 21 and gone at 25.
    /// </summary>
    private const float MarkTime = 25;

    private static readonly Color darkness = Color.Parse("#131c3c");

    private readonly GameplayComponent root;
    private readonly ScreenTint ground;
    private readonly ScreenTint sky;
    private readonly LightningBolt bolt;
    private readonly SpriteBatch marks;
    private readonly List<(Vector2 position, float age)> burns = [];

    private MatchEventDetector lastStrike;
    private float dark;

    public Thunderstorm(GameplayComponent root)
    {
        this.root = root;
        ground = root.layers.flat.Insert(0, new ScreenTint(root.camera));
        // Index 1 relies on the tint just inserted at 0: the marks lie above it but beneath the
        // rest of the layer.
        marks = root.layers.flat.Insert(1, new SpriteBatch());
        // Added before the bolt, so that the darkness doesn't cover the lightning.
        sky = Add(new ScreenTint(root.camera));
        bolt = Add(new LightningBolt(root));
    }

    protected override void Update(float elapsed)
    {
        var (battle, values) = (root.battle, root.battle.environment.lightning.values);
        var wanted = values.lightningState == StormState.Blowing ? 1 : 0;
        // Moves by at most 0.4 per second, so a full change takes 2.5 seconds, and the clamp keeps
        // it from overshooting.
        dark += float.Clamp(wanted - dark, -Darkening * elapsed, Darkening * elapsed);
        ground.color = darkness.WithAlpha(0.14f * dark);
        sky.color = darkness.WithAlpha(0.2f * dark);
        if (lastStrike.IsNew(battle, values.lightningTick)) Strike(values.lightningPosition);
        ShowMarks(elapsed);
    }

    private void Strike(Vector2 position)
    {
        bolt.Strike(position);
        burns.Add((position, 0));
        // Only the sound depends on the frame; the bolt and the burn mark appear wherever the
        // strike is.
        if (root.perception.frame.Contains(position)) AudioManager.Play(root.battle.parameters.weather.lightningSfx, null, position);
    }

    private void ShowMarks(float elapsed)
    {
        marks.Clear();
        // Runs backwards, because RemoveAt shifts the later entries, which have been handled by
        // then.
        for (var i = burns.Count - 1; i >= 0; i--)
        {
            var (position, age) = burns[i];
            burns[i] = (position, age + elapsed);
            if (age > MarkTime) burns.RemoveAt(i);
            else
                marks.Add(new Quad
                {
                    picture = root.pictures.Get("effect/scorch"), position = position, scale = Vector2.one,
                    color = Color.white.WithAlpha(float.Min(1, (MarkTime - age) / 8)),
                });
        }
    }
}

/// <summary>A flash of lightning from the sky to the ground, with the light that it throws on everything.</summary>
internal sealed class LightningBolt : Node
{
    private const float Height = 1000;
    private const int Bends = 13;
    private const float Duration = 0.6f;

    private static readonly Color glow = Color.Parse("#9fc0ff");

    private static readonly Spray sparks = new("effect/spark")
    {
        life = (0.3f, 0.7f), speed = (120, 340), direction = (15, 165), scale = (0.3f, 0.8f), gravity = new(0, -700),
        scaleOverLife = new(new(0, 1), new(1, 0)),
    };

    private readonly ScreenTint flash;
    private readonly Sprite light;
    private readonly Ribbon halo;
    private readonly Ribbon core;
    private readonly Ribbon branch;
    private readonly Emitter burst;
    /// <summary>
    /// Starts as burnt out, so that the Show call in the constructor hides everything until the
    /// first strike.
    /// </summary>
    private float age = Duration;

    public LightningBolt(GameplayComponent root)
    {
        flash = Add(new ScreenTint(root.camera));
        light = Add(new Sprite(root.pictures.Get("effect/flash")) { scale = Vector2.one * 1.7f });
        halo = Add(new Ribbon());
        branch = Add(new Ribbon());
        core = Add(new Ribbon());
        burst = Add(new Emitter(sparks));
        Show();
    }

    public void Strike(Vector2 position)
    {
        // Restarts the fading; the brightness follows when Show runs in the next Update.
        age = 0;
        light.position = position;
        burst.Emit(16, position);
        // A strike may come before the last one has faded, and its points would otherwise be
        // joined to the old ones.
        foreach (var ribbon in (ReadOnlySpan<Ribbon>)[halo, core, branch]) ribbon.Clear();
        // The fork is at step 8 at the latest, 385 above the ground. The branch drops by at most 5
        // * 75 = 375 between its six points, so it can't reach the ground.
        var fork = GlobalRandom.Range(3, Bends - 5);
        for (var i = 0; i <= Bends; i++)
        {
            var down = (float)i / Bends;
            // The last point has no bend, so the bolt ends exactly at the position of the strike.
            var bend = i == Bends ? 0 : GlobalRandom.Range(-34f, 34f);
            var point = position + new Vector2(bend, Height * (1 - down));
            halo.Add(point, 42, glow.WithAlpha(0.4f));
            core.Add(point, 4 + 5 * down, Color.white);
            if (i == fork) Branch(point);
        }
    }

    protected override void Update(float elapsed)
    {
        age += elapsed;
        Show();
    }

    /// <summary>Draws a thinner flash that ends in the air.</summary>
    private void Branch(Vector2 from)
    {
        // Turns 0 into -1 and 1 into 1, chosen once so that the whole branch leans to one side.
        var side = GlobalRandom.Range(0, 2) * 2 - 1;
        for (var i = 0; i < 6; i++)
        {
            branch.Add(from, 5 - i * 0.8f, Color.white.WithAlpha(0.9f));
            from += new Vector2(side * GlobalRandom.Range(16f, 60f), -GlobalRandom.Range(25f, 75f));
        }
    }

    /// <summary>Updates the brightness of the flash, which flickers once while it fades.</summary>
    private void Show()
    {
        var left = float.Max(0, 1 - age / Duration);
        // The dip lasts from 0.12 to 0.18 seconds after the strike.
        var brightness = left is > 0.7f and < 0.8f ? 0.35f : left;
        halo.alpha = core.alpha = branch.alpha = float.Min(1, brightness * 1.6f);
        light.alpha = brightness;
        // Uses left instead of brightness, so the screen doesn't flicker along. Squared, it fades
        // faster: halfway through, the alpha is 0.07.
        flash.color = Color.white.WithAlpha(0.28f * left * left);
    }
}
