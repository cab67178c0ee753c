using Stage.Drawing;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Prompts;

namespace VL2.Matches;

/// <summary>
/// Lets friends sit down by a button of their gamepad, choose a hero and leave again, and tells them how. Without a second way to play
/// there is nothing to see.
/// </summary>
public sealed class SofaComponent : WindowComponent
{
    private const PadButton JoinButton = PadButton.North, LeaveButton = PadButton.East;

    private readonly int places;
    private readonly WindowComponent join, hero, leave;

    /// <summary>It has opened the page: who holds it is the first person, and has no need to sit down.</summary>
    private readonly Pad? host = LastDevice.current == InputDevice.Gamepad ? LastDevice.pad : null;

    /// <param name="places">How many people can play here together.</param>
    public SofaComponent(int places)
    {
        this.places = places;
        layout = new LineLayout(false, Theme.gap);
        hero = Add(Explain("Sofa|Hero", PadButton.Left, PadButton.Right));
        leave = Add(Explain("Sofa|Leave", LeaveButton));
        join = Add(Explain("Sofa|Join", JoinButton));
        ShowParts();
    }

    /// <summary>Somebody has come, left, or chosen another hero.</summary>
    public event Action? Changed;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (WindowSystem.Current != window) return;
        var isChanged = false;
        foreach (var guest in Sofa.guests.ToArray()) isChanged |= Follow(guest);
        foreach (var pad in Pad.all)
            if (CanJoin(pad) && pad.WentDown(JoinButton))
            {
                Sofa.Join(pad);
                isChanged = true;
            }
        ShowParts();
        if (isChanged) Changed?.Invoke();
    }

    private static bool Follow(Guest guest)
    {
        var step = guest.pad.WentDown(PadButton.Right) ? 1 : guest.pad.WentDown(PadButton.Left) ? -1 : 0;
        if (guest.pad.WentDown(LeaveButton)) Sofa.Leave(guest);
        else if (step != 0) guest.ChangeHero(step);
        else return false;
        return true;
    }

    /// <summary>Who has come here with the only gamepad gives the mouse to somebody else by that.</summary>
    private bool CanJoin(Pad pad) => pad is { isConnected: true, isTaken: false } && Sofa.guests.Count + 1 < places
        && (pad != host || !Pad.all.Any(other => other != host && other is { isConnected: true }));

    private void ShowParts()
    {
        hero.active = leave.active = Sofa.guests.Count > 0;
        join.active = Pad.all.Any(CanJoin);
    }

    private static Group Explain(string text, params PadButton[] buttons)
    {
        var group = new Group { layout = new LineLayout(false, 6) };
        foreach (var button in buttons) group.Add(new Sign(button).Align(Stage.Windows.Align.Center));
        group.Add(new TextComponent { role = TextRole.Strong, color = Theme.chalk, maxLines = 1 }.Align(Stage.Windows.Align.Center)).SetText(text);
        return group;
    }

    private sealed class Sign : WindowComponent
    {
        private const float Side = 32;

        private readonly PadButton button;

        public Sign(PadButton button)
        {
            this.button = button;
            this.Size(Side, Side);
        }

        protected override void Draw(Painter painter) => PadSign.Draw(painter, button, size / 2, Side, LastDevice.pad.faces);
    }
}
