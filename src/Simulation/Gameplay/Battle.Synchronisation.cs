namespace VL2.Gameplay;

/// <summary>How a match comes back to what all others play.</summary>
public sealed partial class Battle
{
    /// <summary>Puts another state in the place of the present one. The match goes on with the tick at whose start it was taken.</summary>
    internal void RestoreState(BattleState state)
    {
        currentState.CopyFrom(state);
        tick = values.tick;
        network.ReplayFrom(tick);
        foreach (var module in moduleList) module.OnStateRestored();
    }
}
