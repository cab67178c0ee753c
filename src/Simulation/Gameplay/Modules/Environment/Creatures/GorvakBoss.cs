namespace VL2.Gameplay.Modules.Environment;

/// <summary>The giant who fights beside the computer player of some maps. What he does when stands in the map's script.</summary>
public sealed class GorvakBoss(Module module, GorvakConfig config) : BossBase(module)
{
    public GorvakConfig config { get; } = config;

    public ref Values values => ref module.values.gorvak;

    public enum State
    {
        Active,
        Win,
        Die,
    }

    public struct Values
    {
        public State state;
    }
}
