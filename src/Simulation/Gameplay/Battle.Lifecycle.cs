using KX.Engine;

namespace VL2.Gameplay;

public sealed partial class Battle
{
    /// <summary>The state before the first tick. A match that has gone wrong begins again from here, with all its commands.</summary>
    public BattleState startGameState { get; } = new();

    /// <summary>Builds the match: its players, buildings and ways.</summary>
    public void Load()
    {
        advanceTick = true;
        foreach (var module in moduleList) module.OnLoadBegin();
        foreach (var module in moduleList) module.OnLoadEnd();
        advanceTick = false;
        startGameState.CopyFrom(currentState);
    }

    /// <summary>Modules let go in reverse order. One that fails doesn't keep the others from it.</summary>
    public void Unload()
    {
        for (var i = moduleList.Count - 1; i >= 0; i--)
        {
            try
            {
                moduleList[i].OnUnload();
            }
            catch (Exception error)
            {
                Log.Error($"{moduleList[i].name} failed to unload: {error.Message}", error);
            }
        }
    }

    /// <summary>Chooses the players whose side is shown: all of them when none are given.</summary>
    public void SetSpectatorView(Player[]? shown)
    {
        players.SetLocalPlayers(shown is { Length: > 0 } ? shown : players.players);
        foreach (var module in moduleList) module.OnSpectatorViewChanged();
    }

    private void OnBattleStarted()
    {
        status = Status.Started;
        results.startBattleTime = host.clock.now;
        advanceTick = true;
        foreach (var module in moduleList) module.OnBattleStarted();
        advanceTick = false;
        startGameState.CopyFrom(currentState);
    }
}
