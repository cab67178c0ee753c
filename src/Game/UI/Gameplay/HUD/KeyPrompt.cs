/*
 * Draws a small key cap with the name or sign of the input that triggers an action. The
 * constructor lays out the names for keyboard and gamepad once and makes room for the wider one,
 * so a change of device alters only what Draw picks, not the layout.
 */
using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using VL2.Gameplay.Modules.Input;
using Action = VL2.Database.Input.Action;

namespace VL2.UI.Gameplay.HUD;

/// <summary>
/// A key of the keyboard that does the same as a press on what it lies on, or a button for who plays with a gamepad. Fingers need neither.
/// </summary>
internal sealed class KeyPrompt : WindowComponent
{
    private const float Side = 20, Radius = 5, Edge = 2.5f, Room = 10;

    private static readonly TextStyle letter = new(13, TextWeight.Black);

    private readonly TextBlock key;
    private readonly PadButton button;
    private readonly TextBlock buttonName;

    public KeyPrompt(InputConfig config, Action action)
    {
        key = Fonts.Layout(NameOf(config.GetKeyboardButton(action)), letter);
        button = config.GetJoystickButton(action);
        buttonName = Fonts.Layout(NameOf(button), letter);
        // A name 30 wide gives a cap of 40, and one up to 10 wide leaves it at 20, a square.
        box.minimum = new(MathF.Max(Side, MathF.Max(key.size.x, buttonName.size.x) + Room), Side);
        box.align = Stage.Windows.Align.Start;
    }

    protected override void Draw(Painter painter)
    {
        var isPad = LastDevice.current == InputDevice.Gamepad;
        var name = isPad ? buttonName : key;
        var isSign = isPad && PadSign.Knows(button);
        // An unbound key has an empty name, and no bare cap is drawn for it. A button that PadSign
        // knows can have an empty name too, so it must pass by its sign.
        if (LastDevice.current == InputDevice.Touch || (name.size.x == 0 && !isSign)) return;
        painter.Fill(rect, Theme.outline, Radius);
        // This leaves 1.25 of the dark fill above and 3.75 below, which looks like the thickness
        // of a key. The middle used next is that of this lighter face.
        painter.Fill(new(Edge / 2, Edge / 2, size.x - Edge, size.y - 2 * Edge), Theme.parchment, Radius - 1);
        var middle = new Vector2(size.x, size.y - Edge) / 2;
        if (isSign) PadSign.Draw(painter, button, middle);
        else painter.Draw(name, middle - name.size / 2, Theme.ink);
    }

    /// <summary>
    /// A digit is written as its distance from Digit0, so Digit7 gives "7" and not the name of the
    /// enum value.
    /// </summary>
    private static string NameOf(Key key) => key switch
    {
        Key.None => "",
        >= Key.Digit0 and <= Key.Digit9 => $"{key - Key.Digit0}",
        _ => $"{key}",
    };

    private static string NameOf(PadButton button) => button switch
    {
        PadButton.LeftShoulder => "L1",
        PadButton.RightShoulder => "R1",
        PadButton.LeftTrigger => "L2",
        PadButton.RightTrigger => "R2",
        PadButton.LeftStick => "L3",
        PadButton.RightStick => "R3",
        _ => PadSign.Knows(button) || button == PadButton.None ? "" : $"{button}",
    };
}
