using Stage.Windows;

namespace VL2.Gameplay.Modules.Input;

/// <summary>The input of all players at this machine. It changes the match only by commands.</summary>
public sealed class Module(Battle battle, GameplayComponent root) : ModuleBase(battle)
{
    /// <summary>The players at this machine; empty for spectators, and in a match between computer players.</summary>
    public IReadOnlyList<PlayerInput> playerInputs { get; private set; } = [];

    /// <summary>The first player, who uses the mouse and touch input; null if there is none.</summary>
    public PlayerInput? pointing => playerInputs is [var first, ..] ? first : null;

    public override void OnLoadEnd()
    {
        Player[] here = [.. battle.players.localPlayers.Where(player => player.isLocalNotBot)];
        if (!battle.HasMode(Battle.Mode.Replay)) LocalPlayers.RestoreGuests(here);
        playerInputs = [.. here.Select(player => new PlayerInput(root, player))];
    }

    public override void Update(float deltaTime)
    {
        foreach (var playerInput in playerInputs) playerInput.Update(deltaTime);
    }

    /// <summary>Cancels what the players have begun, so that no order is given at the end of a pause.</summary>
    public override void SetPause(bool paused) => CancelActions();

    public override void OnBattleEnded() => CancelActions();

    /// <summary>Returns the handler for a mouse or touch event; null if the event is ignored.</summary>
    public IPointerHandler? FindHandler(PointerEvent at) => pointing?.FindHandler(at);

    /// <summary>Called when the mouse wheel is turned.</summary>
    public void OnScroll(float turns) => pointing?.share.OnScroll(turns);

    private void CancelActions()
    {
        foreach (var playerInput in playerInputs) playerInput.CancelActions();
    }
}
