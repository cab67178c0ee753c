/*
 * Tests how ParticleSystemCached plays, stops, rewinds and recolours a group of emitters. The
 * constructor builds an effect of two: main emits Sparks in one colour, side emits Embers in a
 * range between two colours. The tests fill them with Play or Rewind, call the effect, then read
 * the emitters and their living particles; withChildren decides whether side takes part. The last
 * test uses a single Emitter in a camera's world instead.
 */
using KX;
using KX.Engine;
using Stage.Particles;
using Stage.Scene;

namespace Stage.Tests.Kx;

public class ParticleSystemCachedTests
{
    private static readonly Spray Sparks = new("spark")
    {
        rate = 10, loop = true, life = (5, 5), speed = (10, 20), color = new Color(1, 0, 0, 0.8f),
    };

    private static readonly Spray Embers = Sparks with { color = new(new Color(0, 0, 0, 0.5f), Color.white) };

    private readonly FrameLoop loop = new();
    private readonly ParticleSystemCached effect;

    /// <summary>
    /// Built here since a field initialiser can't use loop. The order matters, as main is the first
    /// emitter and side is item 1.
    /// </summary>
    public ParticleSystemCachedTests() => effect = loop.root.Add(new ParticleSystemCached(new Emitter(Sparks), new Emitter(Embers)));

    private Emitter main => effect.mainParticleSystem!;
    private Emitter side => effect.particleSystemItems[1].particleSystem;

    [Fact]
    public void PlaysOneOrAllAndDiesOutInTheTimeGiven()
    {
        effect.Play(withChildren: false);
        Assert.Equal((true, false), (main.isEmitting, side.isEmitting));
        effect.Play();
        loop.Step(1);
        Assert.Equal((10, 10), (main.Count, side.Count));

        // The particles have at least 4 of their 5 seconds left, yet must be gone within the 2
        // given, though not at once.
        effect.Stop(withChildren: true, time: 2);
        loop.Step(0.01f);
        Assert.NotEqual(0, side.Count);
        loop.Step(2);
        Assert.Equal(0, main.Count + side.Count);
        Assert.False(effect.isPlaying);
    }

    [Fact]
    public void CanBeStoppedAgainAfterDyingOutAtOnce()
    {
        effect.Rewind(1, withChildren: true, noRestart: false);
        effect.Stop(withChildren: true, time: 0);
        effect.Stop(withChildren: true, time: 2);
        // A life that had become NaN would fail too, as NaN > 0 is false.
        Assert.All(main.Particles.ToArray(), particle => Assert.True(particle.life > 0));
    }

    [Fact]
    public void AlphaBuildsOnThePaintedAlphaAndLeavesTheColours()
    {
        effect.Rewind(1, withChildren: true, noRestart: false);
        effect.SetStartAlpha(0.5f, withChildren: true);
        effect.SetStartAlpha(0.5f, withChildren: true);
        // The factor applies to the painted alpha of 0.8, not to the last result: 0.8 * 0.5 = 0.4
        // after both calls, not 0.2.
        Assert.Equal(new Color(1, 0, 0, 0.4f), effect.GetStartColor());
        Assert.All(main.Particles.ToArray(), particle => Assert.Equal(new Color(1, 0, 0, 0.4f), particle.startColor));
        Assert.Equal(new StartColor(new Color(0, 0, 0, 0.25f), new Color(1, 1, 1, 0.5f)), side.startColor);
    }

    [Fact]
    public void EachWayOfColouringChangesOnlyWhatWasPaintedThatWay()
    {
        effect.Rewind(1, withChildren: true, noRestart: false);
        var before = side.startColor;
        effect.startColor = new Color(0, 1, 0);
        Assert.Equal(new Color(0, 1, 0, 0.8f), main.startColor.maxColor);
        Assert.Equal(before, side.startColor);

        effect.particleSystemItems[1].SetStartColor(Color.black, new Color(1, 0, 0), alphaOnly: false);
        effect.particleSystemItems[1].SetStartColor(new Gradient());
        Assert.Equal(new StartColor(new Color(0, 0, 0, 0.5f), new Color(1, 0, 0)), side.startColor);
        // Living particles get the middle of the range: red (0 + 1) / 2 = 0.5, alpha (0.5 + 1) / 2
        // = 0.75.
        Assert.All(side.Particles.ToArray(), particle => Assert.Equal(new Color(0.5f, 0, 0, 0.75f), particle.startColor));
    }

    [Fact]
    public void RewindsToTheTimeAskedForAndShowsTheSameAgain()
    {
        Vector2[] Places() => main.Particles.ToArray().Select(particle => particle.position).ToArray();

        effect.Rewind(0.5f, withChildren: false, noRestart: false);
        var places = Places();
        Assert.Equal(0.5f, main.time, 3);
        // With noRestart the time is added to what was reached, 0.5 + 0.25 = 0.75, where the other
        // calls begin again from zero.
        effect.Rewind(0.25f, withChildren: false, noRestart: true);
        Assert.Equal(0.75f, main.time, 3);

        effect.Pause(withChildren: false);
        effect.Rewind(0.5f, withChildren: false, noRestart: false);
        Assert.Equal(places, Places());
        Assert.True(main.isPaused);
    }

    [Fact]
    public void ParticlesStayInTheWorldWhenTheirEmitterMovesOn()
    {
        var world = loop.root.Add(new Camera()).world;
        var smoke = world.Add(new Node { position = new(100, 0), scale = new(2, 2) }).Add(new Emitter(Sparks with { speed = (0, 0) }));
        smoke.simulationSpace = SimulationSpace.World;
        smoke.position = new(10, 0);
        smoke.Simulate(0.1f, restart: true);
        smoke.position = new(50, 0);
        smoke.Simulate(0.1f, restart: false);
        // Each 0.1 s at rate 10 emits one particle, placed at 100 + 2 * 10 = 120 and then at 100 +
        // 2 * 50 = 200, while the first stays put.
        Assert.Equal([new(120, 0), new(200, 0)], smoke.Particles.ToArray().Select(particle => particle.position));
    }
}
