using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>Sits at its pond and catches who walks by. When it is full it bursts, and all splendid buildings are small ones again.</summary>
public sealed class Toad(Module module, MapEnvironmentModule.Toad config) : BossBase(module)
{
    public MapEnvironmentModule.Toad config { get; } = config;

    public ref Values values => ref module.values.toad;

    public struct Values
    {
        /// <summary>How many it has caught since it burst.</summary>
        public int unitsCount;
    }
}
