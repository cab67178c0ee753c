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

/// <summary>A friend of the person at the mouse, who plays beside them with nothing but a gamepad.</summary>
internal sealed class PadPlayer(Person host)
{
    /// <summary>How far the stick leads over the land in a second.</summary>
    private const float CursorSpeed = 900;

    private const int MostTries = 5;

    /// <summary>How many steps the way to any button takes at most.</summary>
    private const int MostSteps = 12;

    private Guest guest = null!;
    private PlayerInput input = null!;
    private Conqueror conqueror = null!;

    public VirtualPad pad { get; } = new(host);

    public Player player => input.player;

    /// <summary>The number by which the game calls this player.</summary>
    public int number => PeopleHere.GetNumber(player.userInfo!.id);

    /// <summary>How many orders of this player have counted.</summary>
    public int orders => player.battle.network.playedCommands.Count(command => command.header.playerIndex == player.index);

    public void SitDown()
    {
        var before = Sofa.guests.Count;
        pad.Plug();
        pad.Press("y");
        host.WaitUntil("a friend had sat down", () => Sofa.guests.Count > before);
        guest = Sofa.guests[^1];
    }

    public void Join(GameplayComponent match)
    {
        input = match.people.First(person => person.pad == guest.pad);
        conqueror = new(player, Send);
    }

    public void Play() => conqueror.Play();

    /// <summary>Opens the menu of the battle, and gives up there.</summary>
    public void GiveUp()
    {
        pad.Press("start");
        Choose<PopupMenuScreen>("Menu|GiveUp");
        Choose<ConfirmationPopupScreen>("Menu|GiveUp");
        host.WaitUntil("a friend had given up", () => player.values.dead);
    }

    /// <summary>Leads the selection to a button, and presses it.</summary>
    private void Choose<T>(string caption) where T : LayoutWindow
    {
        host.WaitUntil($"there was \"{caption}\"", () => WindowSystem.Current is T { state: WindowState.Shown });
        var button = WindowSystem.Current!.FindDown<ButtonComponent>(button => button.label.text == Localization.Get(caption))!;
        for (var steps = 0; WindowInput.Selected != button; steps++)
        {
            if (steps == MostSteps) throw new InvalidOperationException($"No gamepad gets to \"{caption}\"");
            var way = button.placeOnStage.center - (WindowInput.Selected?.placeOnStage.center ?? Vector2.zero);
            pad.Press(way.y > 1 ? "dpdown" : way.y < -1 ? "dpup" : way.x > 0 ? "dpright" : "dpleft");
        }
        pad.Press("a");
    }

    /// <summary>Chooses the first building, and with the button for orders held the other. There another button sends half of them.</summary>
    private void Send(PointInfo from, PointInfo to)
    {
        if (!Lead(from, () => input.selection.points.FirstOrDefault())) return;
        pad.Hold("righttrigger");
        if (Lead(to, () => (input.gesture as WayDrawing)?.target)) pad.Press("y");
        pad.LetGo("righttrigger");
    }

    /// <summary>Pushes the stick towards a building until it is the one that is meant.</summary>
    /// <returns>Whether it is.</returns>
    private bool Lead(PointInfo wanted, Func<PointInfo?> findMeant)
    {
        for (var tries = 0; tries < MostTries && findMeant() is { } meant && meant != wanted; tries++)
        {
            var way = wanted.position - meant.position;
            pad.Push(new Vector2(way.x, -way.y).normalized, way.magnitude / CursorSpeed);
        }
        return findMeant() == wanted;
    }
}
