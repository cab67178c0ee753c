/*
 * Tests Emitter by itself: how many particles it holds, whether a seed repeats them, how noise
 * moves them and what drawing them allocates. Emitters either hang in the loop's tree, where Play
 * and then Step drive them, or stand alone and are run by Simulate. Time comes only from the
 * lengths passed in, so the movement doesn't depend on the clock.
 */
using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;
using Stage.Tests.Drawing;

namespace Stage.Tests.Particles;

public class EmitterTests
{
    private readonly FrameLoop loop = new();

    private static readonly Spray Sparks = new("spark")
    {
        rate = 10, burst = 5, duration = 1, life = (0.5f, 1), speed = (10, 20), maximum = 12,
    };

    [Fact]
    public void EmitsWithinItsLimitAndDiesOut()
    {
        var emitter = loop.root.Add(new Emitter(Sparks));
        loop.Step(0.1f);
        Assert.True(emitter.isOver);

        emitter.Play();
        loop.Step(0.1f);
        // The burst of 5 plus 0.1 s at rate 10 makes 6.
        Assert.Equal(6, emitter.Count);
        for (var i = 0; i < 20; i++)
        {
            loop.Step(0.1f);
            Assert.InRange(emitter.Count, 0, 12);
        }
        // Emission lasts 1 s and a particle at most 1 s more, so 2.1 s are enough for the last one
        // to die.
        Assert.True(emitter.isOver);
    }

    [Fact]
    public void SameSeedGivesSameParticles()
    {
        Vector2[] Run()
        {
            var emitter = new Emitter(Sparks) { randomSeed = 7 };
            emitter.Simulate(0.4f, restart: true);
            return emitter.Particles.ToArray().Select(particle => particle.position).ToArray();
        }
        Assert.Equal(Run(), Run());
        // Guards against two runs that are equal only because nothing moved.
        Assert.Contains(Run(), position => position != Vector2.zero);
    }

    /// <summary>The particles neither fly straight on nor get lost, however long a frame takes.</summary>
    [Theory]
    [InlineData(1 / 30f)]
    [InlineData(1 / 3f)]
    public void NoiseDrivesParticlesToAndFro(float frame)
    {
        var emitter = loop.root.Add(new Emitter(new("spark") { burst = 1, life = (60, 60), noise = 90 }) { randomSeed = 3 });
        emitter.Play();
        loop.Step(frame);
        // Particle 0 can be read only after the first step, and with a life of 60 s it outlasts
        // the 30 s measured.
        var (way, start) = (0f, emitter.Particles[0].position);
        for (var time = 0f; time < 30; time += frame)
        {
            var before = emitter.Particles[0].position;
            loop.Step(frame);
            way += Vector2.Distance(before, emitter.Particles[0].position);
        }
        // With 90 as the limit of speed, 30 s allow a way of 2700. Ending within half the way
        // covered shows that the particle turned back.
        Assert.InRange(way, 300, 30 * 90);
        Assert.InRange(Vector2.Distance(start, emitter.Particles[0].position), 0, way / 2);
    }

    /// <summary>
    /// Without a graphics card, unchanging pictures are drawn from copies. For particles, such a copy would be useless after one frame.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(0)]
    public void HundredsOfParticlesLeaveNoGarbage(float lastSize)
    {
        using var content = new PictureFolder();
        content.Add("spark", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 20 20"><circle cx="10" cy="10" r="9" fill="#fff"/></svg>""");
        using var bitmap = new SKBitmap(40, 40);
        using var canvas = new SKCanvas(bitmap);
        var painter = new Painter(content.pictures);
        var emitter = loop.root.Add(new Emitter(new Spray("spark")
        {
            rate = 400, loop = true, maximum = 400, life = (0.7f, 1.2f), speed = (5, 18), scale = (0.4f, 0.9f), color = new Color(1, 0.9f, 0.7f),
            scaleOverLife = new(new(0, 1), new(1, lastSize)),
        }));
        emitter.Play();

        long DrawFrames()
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 200; i++)
            {
                loop.Step(1 / 60f);
                painter.Begin(canvas, 1);
                emitter.DrawTree(painter);
                painter.End();
            }
            return (GC.GetAllocatedBytesForCurrentThread() - before) / 200;
        }
        // The first round lasts 200 / 60 = 3.3 s, longer than the longest life of 1.2 s, so the
        // number of particles has settled and first-time allocations are over before the second
        // round is measured.
        DrawFrames();
        Assert.InRange(DrawFrames(), 0, 1000);
    }
}
