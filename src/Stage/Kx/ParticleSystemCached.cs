using Stage.Particles;
using Stage.Scene;

namespace KX;

/// <summary>
/// An effect of several emitters, played and stopped as one thing. The first emitter is its main one: it speaks for the
/// effect where one value is asked for. Being a node, the effect moves, fades and vanishes with whatever it lies below.
/// </summary>
public sealed partial class ParticleSystemCached : Node
{
    public ParticleSystemCached(params Emitter[] emitters)
    {
        foreach (var emitter in emitters) Add(emitter);
        particleSystemItems = Array.ConvertAll(emitters, emitter => new ParticleSystemCachedItem(emitter));
        mainParticleSystemItem = particleSystemItems.FirstOrDefault();
    }

    public ParticleSystemCachedItem[] particleSystemItems { get; }
    public ParticleSystemCachedItem? mainParticleSystemItem { get; }
    public Emitter? mainParticleSystem => mainParticleSystemItem?.particleSystem;

    /// <summary>Whether stopping also takes away what is in the air.</summary>
    public bool resetOnStop { get; set; }

    public bool isPlaying => Array.Exists(particleSystemItems, item => item.particleSystem.isPlaying);

    public float duration => mainParticleSystem?.spray.duration ?? 0;
    public float startLifeTime => mainParticleSystem?.spray.life.max ?? 0;

    public bool loop
    {
        get => mainParticleSystem?.loop ?? false;
        set
        {
            if (mainParticleSystem != null) mainParticleSystem.loop = value;
        }
    }

    public SimulationSpace simulationSpace
    {
        get => mainParticleSystem?.simulationSpace ?? SimulationSpace.Custom;
        set
        {
            if (mainParticleSystem != null) mainParticleSystem.simulationSpace = value;
        }
    }

    public void Play() => Play(withChildren: true);
    public void Stop() => Stop(withChildren: true);

    // Everywhere below: with all emitters of the effect, or with the main one alone.

    public void Play(bool withChildren)
    {
        foreach (var item in Items(withChildren)) item.Play();
    }

    public void Pause(bool withChildren)
    {
        foreach (var item in Items(withChildren)) item.Pause();
    }

    public void Stop(bool withChildren) => Stop(withChildren, resetOnStop);

    public void Stop(bool withChildren, bool resetOnStop)
    {
        foreach (var item in Items(withChildren)) item.Stop(resetOnStop);
    }

    /// <summary>Emits no more, and dies out within the seconds given.</summary>
    public void Stop(bool withChildren, float time)
    {
        foreach (var item in Items(withChildren)) item.Stop(time);
    }

    public void SetTime(float time, bool withChildren)
    {
        foreach (var item in Items(withChildren)) item.SetTime(time);
    }

    /// <summary>Shows the effect as it is so many seconds after its start; without a restart, so many seconds from now.</summary>
    public void Rewind(float time, bool withChildren, bool noRestart)
    {
        foreach (var item in Items(withChildren)) item.Rewind(time, noRestart);
    }

    private ReadOnlySpan<ParticleSystemCachedItem> Items(bool withChildren)
        => withChildren || mainParticleSystemItem == null ? particleSystemItems : particleSystemItems.AsSpan(0, 1);
}
