using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>Flies across the map again and again and drops bombs, until towers bring it down.</summary>
public sealed class FlyBomb(Module module, MapEnvironmentModule.FlyBomb config) : BossBase(module)
{
    public MapEnvironmentModule.FlyBomb config { get; } = config;

    public ref Values values => ref module.values.flyBomb;

    public struct Values
    {
        /// <summary>So many hits bring it down.</summary>
        public int health;
    }
}
