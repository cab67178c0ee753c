using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Particles;
using Stage.Scene;

namespace VL2.Views;

/// <summary>A wind that blows only in short gusts. No gust starts while the player is inactive, so that an idle menu needs no redrawing.</summary>
internal sealed class Breeze
{
    private const float Calm = 18, Gust = 5;

    /// <summary>Seconds between two frames of the landscape's animation. The frame rate is low because this saves most of the drawing.</summary>
    private const float Step = 1 / 16f;

    private float time = Calm - 1; // the first gust comes early, to show that the landscape is animated
    private float shownTime;

    /// <summary>The number of the current gust, starting at 1. Between two gusts, it is the number of the next one.</summary>
    public int count { get; private set; } = 1;

    public bool isBlowing => time >= Calm;

    /// <summary>The progress of the gust, from 0 to 1.</summary>
    public float progress => (time - Calm) / Gust;

    /// <summary>Lets the next gust begin now, unless one is blowing.</summary>
    public void Begin() => time = MathF.Max(time, Calm);

    /// <summary>
    /// Returns how long the wind has blown since the last step, converted to seconds at full strength; 0 if nothing should move in this frame.
    /// </summary>
    public float Advance(float elapsed)
    {
        if (!isBlowing && LastInputDevice.isIdle) return 0;
        time += elapsed;
        if (!isBlowing) return 0;
        if (time > Calm + Gust)
        {
            time = 0;
            shownTime = 0;
            count++;
            return 0;
        }
        var passed = time - MathF.Max(shownTime, Calm);
        if (passed < Step) return 0;
        shownTime = time;
        var strength = MathF.Sin(progress * MathF.PI);
        return MathF.Min(passed, 2 * Step) * strength * strength;
    }
}

/// <summary>Particles that a <see cref="Breeze"/> carries, such as smoke. Between two gusts, <see cref="Sink"/> can let them sink slowly.</summary>
internal sealed class WindblownParticles(Spray spray) : Node
{
    /// <summary>The speed of the particles during a gust and while they only sink, relative to their speed on the maps of battles.</summary>
    private const float Pace = 2.5f, SlowPace = 0.35f;

    /// <summary>Seconds between two steps of sinking particles. Each step redraws the whole window.</summary>
    private const float Step = 1 / 8f;

    /// <summary>
    /// The emitter of the particles. It isn't a child node, because child nodes are updated in each frame. Its scale flips the y axis, because the
    /// particles are made for battles, where y points up.
    /// </summary>
    private readonly Emitter emitter = new(spray) { scale = new(1, -1), randomSeed = 3 };

    /// <summary>The seconds of sinking since the particles were last moved.</summary>
    private float sunk;

    /// <summary>Whether the particles only sink, without wind.</summary>
    public bool isSinking { get; private set; }

    /// <summary>Restarts the particles, and shows them as they are after some seconds.</summary>
    public void Begin(float seconds) => emitter.Simulate(seconds, restart: true);

    /// <summary>Lets the particles sink slowly. Has to be called in each frame.</summary>
    public void Sink(float elapsed)
    {
        if (LastInputDevice.isIdle) return;
        sunk += elapsed;
        if (sunk >= Step) Blow(wind: 0);
    }

    public void Blow(float wind)
    {
        emitter.Simulate(wind * Pace + sunk * SlowPace, restart: false);
        (sunk, isSinking) = (0, wind == 0);
    }

    protected override void Draw(Painter painter) => emitter.DrawTree(painter);
}

/// <summary>A few birds that cross the landscape with every second gust.</summary>
internal sealed class BirdFlock : Node
{
    private const int Count = 4;
    private const float WingBeats = 22;

    public BirdFlock()
    {
        active = false;
        for (var i = 0; i < Count; i++)
        {
            var (row, side) = ((i + 1) / 2, i % 2 * 2 - 1);
            Add(new LandscapeSprite("effect/bird-up") { position = new(-44 * row, 20 * side * row) });
        }
    }

    public void Fly(Vector2 land, Breeze breeze)
    {
        active = breeze.count % 2 == 1;
        if (!active) return;
        position = new(land.x * (1.15f * breeze.progress - 0.05f), land.y * (0.34f - 0.16f * breeze.progress));
        scale = Vector2.one * float.Clamp(land.y / 500, 0.5f, 0.9f);
        for (var i = 0; i < Count; i++)
        {
            var isWingUp = (int)(breeze.progress * WingBeats + i * 0.6f) % 2 == 0;
            ((LandscapeSprite)Children[i]).picture = isWingUp ? "effect/bird-up" : "effect/bird-down";
        }
    }
}
