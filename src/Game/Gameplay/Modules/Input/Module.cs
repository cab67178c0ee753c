using Stage.Windows;

namespace VL2.Gameplay.Modules.Input;

/// <summary>
/// The people who play the match at this machine. Each frame and each event goes to whom it belongs. They change the match by commands only.
/// </summary>
public sealed class Module(Battle battle, GameplayComponent root) : ModuleBase(battle)
{
    /// <summary>Those who play at this machine; nobody in a match between computer players.</summary>
    public IReadOnlyList<PlayerInput> people { get; private set; } = [];

    /// <summary>The person who has the mouse and the fingers: the first.</summary>
    public PlayerInput? pointing => people is [var first, ..] ? first : null;

    public override void OnLoadEnd()
    {
        Player[] here = [.. battle.players.localPlayers.Where(player => player.isLocalNotBot)];
        if (!battle.HasMode(Battle.Mode.Replay)) Sofa.SeatAgain(here);
        people = [.. here.Select(player => new PlayerInput(root, player))];
    }

    /// <summary>The match has gone on below the people's hands.</summary>
    public override void Update(float deltaTime)
    {
        foreach (var person in people) person.Update(deltaTime);
    }

    /// <summary>Ends what people have begun: no order waits for the end of a pause.</summary>
    public override void SetPause(bool paused) => LetGo();

    public override void OnBattleEnded() => LetGo();

    /// <summary>Finds what hears of a press and all that follows from it.</summary>
    public IPointerHandler? FindHandler(PointerEvent at) => pointing?.FindHandler(at);

    /// <summary>The wheel was turned.</summary>
    public void OnScroll(float turns) => pointing?.share.OnScroll(turns);

    private void LetGo()
    {
        foreach (var person in people) person.LetGo();
    }
}
