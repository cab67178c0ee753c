using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>Crawls along the paths of the map, eats who comes before its head, and digs itself in again. Sometimes it brings an army.</summary>
public sealed class Worm(Module module, WormConfig config) : BossBase(module)
{
    public WormConfig config { get; } = config;

    public ref Values values => ref module.values.worm;

    public struct Values
    {
        /// <summary>The seconds left of what it does now.</summary>
        public float timer;
    }
}
