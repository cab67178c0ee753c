using KX;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;
using VL2.Matches;
using VL2.UI.Popups;

namespace Playthrough;

/// <summary>A friend who plays on the same computer as the player with the mouse, using only a gamepad.</summary>
internal sealed class PadPlayer(SimulatedPerson host)
{
    /// <summary>How far the stick moves the cursor over the map in a second.</summary>
    private const float CursorSpeed = 900;

    private const int MaxTries = 5;

    /// <summary>The maximum number of steps to any button.</summary>
    private const int MaxSteps = 12;

    private LocalGuest guest = null!;
    private PlayerInput input = null!;
    private WinningStrategy winningStrategy = null!;

    public VirtualPad pad { get; } = new(host);

    public Player player => input.player;

    /// <summary>The number of this player in the game's texts.</summary>
    public int number => LocalPlayerIds.GetNumber(player.userInfo!.id);

    /// <summary>How many commands of this player have been carried out.</summary>
    public int orders => player.battle.network.playedCommands.Count(command => command.header.playerIndex == player.index);

    public void SitDown()
    {
        var before = LocalPlayers.guests.Count;
        pad.Plug();
        pad.Press("y");
        host.WaitUntil("a friend had sat down", () => LocalPlayers.guests.Count > before);
        guest = LocalPlayers.guests[^1];
    }

    public void Join(GameplayComponent match)
    {
        input = match.playerInputs.First(person => person.pad == guest.pad);
        winningStrategy = new(player, Send);
    }

    public void Play() => winningStrategy.Play();

    /// <summary>Opens the menu of the battle, and gives up.</summary>
    public void GiveUp()
    {
        pad.Press("start");
        Choose<PopupMenuScreen>("Menu|GiveUp");
        Choose<ConfirmationPopupScreen>("Menu|GiveUp");
        host.WaitUntil("a friend had given up", () => player.values.dead);
    }

    /// <summary>Moves the selection to a button, and presses it.</summary>
    private void Choose<T>(string caption) where T : LayoutWindow
    {
        host.WaitUntil($"there was \"{caption}\"", () => WindowSystem.Current is T { state: WindowState.Shown });
        var button = WindowSystem.Current!.FindInChildren<ButtonComponent>(button => button.label.text == Localization.Get(caption))!;
        for (var steps = 0; WindowInput.Selected != button; steps++)
        {
            if (steps == MaxSteps) throw new InvalidOperationException($"The gamepad can't reach \"{caption}\"");
            var way = button.placeOnStage.center - (WindowInput.Selected?.placeOnStage.center ?? Vector2.zero);
            pad.Press(way.y > 1 ? "dpdown" : way.y < -1 ? "dpup" : way.x > 0 ? "dpright" : "dpleft");
        }
        pad.Press("a");
    }

    /// <summary>
    /// Selects the first building, and targets the other one while holding the button for commands. Another button then sends half of the units.
    /// </summary>
    private void Send(PointInfo from, PointInfo to)
    {
        if (!Lead(from, () => input.selection.points.FirstOrDefault())) return;
        pad.Hold("righttrigger");
        if (Lead(to, () => (input.gesture as OrderGesture)?.target)) pad.Press("y");
        pad.LetGo("righttrigger");
    }

    /// <summary>Pushes the stick towards a building until that building is selected or targeted.</summary>
    /// <returns>Whether that worked.</returns>
    private bool Lead(PointInfo wanted, Func<PointInfo?> findMeant)
    {
        for (var tries = 0; tries < MaxTries && findMeant() is { } meant && meant != wanted; tries++)
        {
            var way = wanted.position - meant.position;
            pad.Push(new Vector2(way.x, -way.y).normalized, way.magnitude / CursorSpeed);
        }
        return findMeant() == wanted;
    }
}
