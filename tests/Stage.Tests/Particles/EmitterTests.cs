using KX;
using Stage.Particles;
using Stage.Scene;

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
        Assert.Equal(6, emitter.Count);
        for (var i = 0; i < 20; i++)
        {
            loop.Step(0.1f);
            Assert.InRange(emitter.Count, 0, 12);
        }
        Assert.True(emitter.isOver);
    }

    [Fact]
    public void TheSameSeedGivesTheSameFountain()
    {
        Vector2[] Run()
        {
            var emitter = new Emitter(Sparks) { randomSeed = 7 };
            emitter.Simulate(0.4f, restart: true);
            return emitter.Particles.ToArray().Select(particle => particle.position).ToArray();
        }
        Assert.Equal(Run(), Run());
        Assert.Contains(Run(), position => position != Vector2.zero);
    }
}
