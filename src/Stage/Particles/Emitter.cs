using KX;
using Stage.Drawing;
using Stage.Scene;

namespace Stage.Particles;

/// <summary>A node that emits particles, such as sparks, dust or smoke.</summary>
public sealed class Emitter(Spray spray) : Node
{
    /// <summary>The number of steps between the smallest and the largest particle. Particles of one size share the same cached pixels.</summary>
    private const int Sizes = 16;

    private readonly Particle[] particles = new Particle[spray.maximum];
    private Quad[] quads = [];
    private Picture? picture;
    private uint chance = DrawSeed();
    private float toEmit;

    /// <summary>Seconds since the start. Loops don't reset it, because the turbulence doesn't loop.</summary>
    private float age;

    public Spray spray { get; } = spray;

    /// <summary>The initial colours of the particles; the spray's own unless the effect is tinted.</summary>
    public StartColor startColor { get; set; } = spray.color;

    /// <summary>The size of the area in which particles appear; the spray's own by default.</summary>
    public Vector2 box { get; set; } = spray.box;

    public Vector2 boxCenter { get; set; } = spray.boxCenter;

    public bool loop { get; set; } = spray.loop;

    /// <summary>A factor for the spray's rate.</summary>
    public float intensity { get; set; } = 1;

    /// <summary>The seed for the particles' random numbers. If it is 0, each start chooses a new seed.</summary>
    public uint randomSeed { get; set; }

    /// <summary>Seconds since the start, or since the start of the current loop.</summary>
    public float time { get; set; }

    public bool isEmitting { get; private set; }

    /// <summary>Whether the emitter is paused: existing particles stand still, and no new ones appear.</summary>
    public bool isPaused { get; set; }

    /// <summary>Whether it emits nothing and no particle is left.</summary>
    public bool isOver => !isEmitting && Count == 0;

    public int Count { get; private set; }

    public Span<Particle> Particles => particles.AsSpan(0, Count);

    public void Play()
    {
        if (!isEmitting) Restart();
    }

    /// <summary>Stops emitting; existing particles live on.</summary>
    public void Stop() => isEmitting = false;

    public void Clear() => Count = 0;

    /// <summary>
    /// Emits particles at a place, even when the emitter isn't playing, but not while it is paused. Particles above the maximum are left out.
    /// </summary>
    /// <param name="turn">Degrees added to the particles' angle.</param>
    public void Emit(int count, Vector2 at, float turn = 0)
    {
        if (isPaused) return;
        for (; count > 0 && Count < particles.Length; count--) particles[Count++] = CreateParticle(at, turn);
    }

    /// <summary>Simulates some seconds at once. Restarts the emitter first if wanted.</summary>
    public void Simulate(float seconds, bool restart)
    {
        const float step = 1 / 30f;
        if (restart)
        {
            Clear();
            Restart();
        }
        for (; seconds > 0; seconds -= step) Advance(MathF.Min(step, seconds));
    }

    protected override void Update(float elapsed)
    {
        if (!isPaused && !isOver) Advance(elapsed);
    }

    protected override void Draw(Painter painter)
    {
        if (Count == 0) return;
        picture ??= painter.pictures.Get(spray.picture);
        if (quads.Length == 0) quads = new Quad[particles.Length];
        for (var i = 0; i < Count; i++) quads[i] = Show(particles[i]);
        painter.Draw(quads.AsSpan(0, Count));
    }

    private void Restart()
    {
        (isEmitting, time, age, toEmit) = (true, 0, 0, spray.burst);
        chance = randomSeed != 0 ? randomSeed : DrawSeed();
    }

    private static uint DrawSeed() => (uint)KX.Engine.GlobalRandom.Range(1, int.MaxValue);

    private void Advance(float elapsed)
    {
        age += elapsed;
        for (var i = Count - 1; i >= 0; i--)
            if (!Live(ref particles[i], elapsed)) particles[i] = particles[--Count];
        if (isEmitting) Emit(elapsed);
    }

    private void Emit(float elapsed)
    {
        toEmit += spray.rate * intensity * elapsed;
        for (; toEmit >= 1; toEmit--)
            Emit(1, Vector2.zero);
        time += elapsed;
        if (time < spray.duration) return;
        if (!loop) isEmitting = false;
        else (time, toEmit) = (time % spray.duration, toEmit + spray.burst);
    }

    private bool Live(ref Particle particle, float elapsed)
    {
        particle.lifeLeft -= elapsed;
        particle.velocity = (particle.velocity + spray.gravity * elapsed) * MathF.Max(0, 1 - spray.drag * elapsed);
        particle.position += particle.velocity * elapsed;
        if (spray.noise != 0) particle.position += Turbulence.Find(particle.position, age) * (spray.noise * elapsed);
        particle.angle += particle.spin * elapsed;
        return particle.lifeLeft > 0;
    }

    private Particle CreateParticle(Vector2 at, float turn)
    {
        var (sin, cos) = MathF.SinCos(Between(spray.direction) * (MathF.PI / 180));
        var life = Between(spray.life);
        var position = at + boxCenter + new Vector2(Between((-box.x / 2, box.x / 2)), Between((-box.y / 2, box.y / 2)));
        var velocity = new Vector2(cos, sin) * Between(spray.speed);
        return new Particle
        {
            position = position,
            velocity = velocity,
            angle = Between(spray.angle) + turn,
            spin = Between(spray.spin),
            scale = PickSize(),
            startColor = startColor.Pick(Between((0, 1))),
            life = life,
            lifeLeft = life,
        };
    }

    private Quad Show(in Particle particle)
    {
        var age = 1 - particle.lifeLeft / particle.life;
        return new Quad
        {
            picture = picture!,
            position = particle.position,
            angle = particle.angle,
            scale = Vector2.one * (particle.scale * (spray.scaleOverLife?.Evaluate(age) ?? 1)),
            color = particle.startColor * (spray.colorOverLife?.Evaluate(age) ?? Color.white),
            owner = Color.white,
        };
    }

    private float PickSize() => float.Lerp(spray.scale.min, spray.scale.max, MathF.Round(Between((0, Sizes))) / Sizes);

    /// <summary>The next random number in the range.</summary>
    private float Between((float min, float max) range)
    {
        chance ^= chance << 13;
        chance ^= chance >> 17;
        chance ^= chance << 5;
        return range.min + (range.max - range.min) * (chance / (float)uint.MaxValue);
    }
}

public struct Particle
{
    public Vector2 position;
    public Vector2 velocity;
    public float angle;
    public float spin;
    public float scale;
    public Color startColor;

    /// <summary>Total lifetime in seconds.</summary>
    public float life;
    public float lifeLeft;
}
