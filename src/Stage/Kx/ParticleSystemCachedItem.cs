using KX.Engine;
using Stage.Particles;

namespace KX;

/// <summary>
/// One emitter of an effect, with the start colour that its later colours and alphas build on. Changes reach what is
/// already in the air too.
/// </summary>
public sealed partial class ParticleSystemCachedItem(Emitter particleSystem)
{
    public Emitter particleSystem { get; } = particleSystem;

    public void Play() => particleSystem.Play();
    public void Pause() => particleSystem.Pause();
    public void SetTime(float time) => particleSystem.time = time;

    public void Stop(bool reset)
    {
        if (reset) particleSystem.Clear();
        particleSystem.Stop();
    }

    /// <summary>Emits no more, and what is in the air dies one by one within the seconds given.</summary>
    public void Stop(float time)
    {
        foreach (ref var particle in particleSystem.Particles)
        {
            var left = MathF.Max(0.001f, GlobalRandom.Range(0f, time)); // never 0: ages are shares of a life
            particle.life *= left / particle.lifeLeft; // keeps its age, so that it fades from how it looks now
            particle.lifeLeft = left;
        }
        particleSystem.Stop();
    }

    /// <summary>Shows the effect as it is so many seconds after its start; without a restart, so many seconds from now.</summary>
    public void Rewind(float time, bool noRestart)
    {
        var (seed, wasPaused) = (particleSystem.randomSeed, particleSystem.isPaused);
        if (seed == 0 && particleSystem.isOver) particleSystem.randomSeed = 1; // the next rewind has to show the same
        particleSystem.Simulate(time, restart: !noRestart || particleSystem.isOver);
        if (particleSystem.isOver) particleSystem.randomSeed = seed;
        if (wasPaused) particleSystem.Pause();
    }
}
