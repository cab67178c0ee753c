using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Particles;
using Stage.Scene;

namespace VL2.Views;

/// <summary>
/// A wind that wakes now and then, as long as somebody is there. Between its gusts it moves nothing, so that a menu at rest costs nothing.
/// </summary>
internal sealed class Breeze
{
    private const float Calm = 18, Gust = 5;

    /// <summary>The landscape is a picture book: it moves in steps, which also spares most frames.</summary>
    private const float Step = 1 / 16f;

    private float time = Calm - 1; // one sees early that it lives
    private float shownTime;

    /// <summary>How many gusts there were, with the present one.</summary>
    public int count { get; private set; } = 1;

    public bool isBlowing => time >= Calm;

    /// <summary>The part of the gust that is over, from 0 to 1.</summary>
    public float progress => (time - Calm) / Gust;

    /// <summary>How far the wind has blown since the last step, in seconds of full wind; nothing while all is to keep still.</summary>
    public float Blow(float elapsed)
    {
        if (!isBlowing && LastDevice.isIdle) return 0;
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

/// <summary>
/// What is in the air. A <see cref="Breeze"/> carries it along, and between two gusts it sinks slowly. When nobody is there to see that, it hangs
/// there as in a picture, and costs nothing.
/// </summary>
internal sealed class Carried(Spray spray) : Node
{
    /// <summary>How many times faster the particles are than on the lands of battles: in a gust, which is short, and when they only sink.</summary>
    private const float Pace = 2.5f, SlowPace = 0.35f;

    /// <summary>Seconds between two steps of what sinks. For each of them the whole window is painted.</summary>
    private const float Step = 1 / 8f;

    /// <summary>No part of the tree: there time would move it. On lands y goes up.</summary>
    private readonly Emitter emitter = new(spray) { scale = new(1, -1), randomSeed = 3 };

    /// <summary>For how many seconds the particles have sunk since they were last moved.</summary>
    private float sunk;

    /// <summary>Whether no wind carries the particles, and they only sink.</summary>
    public bool isSinking { get; private set; }

    /// <summary>Shows the particles as they are after some seconds.</summary>
    public void Begin(float seconds) => emitter.Simulate(seconds, restart: true);

    /// <summary>Lets the particles sink, as they do without any wind.</summary>
    public void Sink(float elapsed)
    {
        if (LastDevice.isIdle) return;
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

/// <summary>Some birds that ride on every second gust from one edge of the landscape to the other.</summary>
internal sealed class Flock : Node
{
    private const int Count = 4;
    private const float WingBeats = 22;

    public Flock()
    {
        active = false;
        for (var i = 0; i < Count; i++)
        {
            var (row, side) = ((i + 1) / 2, i % 2 * 2 - 1);
            Add(new Cutout("effect/bird-up") { position = new(-44 * row, 20 * side * row) });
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
            ((Cutout)Children[i]).picture = isWingUp ? "effect/bird-up" : "effect/bird-down";
        }
    }
}
