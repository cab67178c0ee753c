namespace VL2.Gameplay.Modules.Network;

/// <summary>
/// Plays the commands of all players, each at its tick. When one arrives too late, the match goes back to an earlier state and
/// comes forward again with it.
/// </summary>
public sealed partial class Module(Battle battle) : ModuleBase(battle)
{
    public const float ONE_TICK_TIME = 0.033f;
    public const int ONE_TICK_TIME_MS = 33;

    /// <summary>Keeps the state when it is time to, and plays the commands of the tick.</summary>
    public void BeginTick(long tick) => throw new NotImplementedException();
}
