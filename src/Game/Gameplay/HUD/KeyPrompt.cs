using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using VL2.Gameplay.Modules.Input;
using Action = VL2.Database.Input.Action;

namespace VL2.Gameplay.HUD;

/// <summary>
/// A key of the keyboard that does the same as a press on what it lies on, or a button for who plays with a gamepad. Fingers need neither.
/// Where two buttons belong together it shows the one to hold first, and then the other.
/// </summary>
internal sealed class KeyPrompt : WindowComponent
{
    private const float Side = 20, ListSide = 32, Radius = 5, Edge = 2.5f, Room = 10, SignSide = 26;

    private static readonly TextStyle letter = new(13, TextWeight.Black), listLetter = new(18, TextWeight.Black);

    private readonly TextBlock keyName;
    private readonly PadButton button;
    private readonly TextBlock buttonName;

    /// <summary>None: the gamepad's button always does the same.</summary>
    private readonly InputConfig? config;
    private readonly PadButton hold;
    private readonly bool isInList;

    /// <param name="isInList">In a list of all keys it is larger, and there for fingers, too.</param>
    public KeyPrompt(InputConfig config, Action action, bool isInList = false)
        : this(config.GetKeyboardButton(action), config.GetJoystickItem(action).button, isInList)
        => (this.config, hold) = (config, config.GetJoystickItem(action).hold);

    public KeyPrompt(Key key, PadButton button, bool isInList = false)
    {
        (this.button, this.isInList) = (button, isInList);
        (keyName, buttonName) = (Write(NameOf(key)), Write(NameOf(button)));
        var side = isInList ? ListSide : Side;
        box.minimum = new(MathF.Max(side, MathF.Max(keyName.size.x, buttonName.size.x) + Room), side);
        box.align = Stage.Windows.Align.Start;
    }

    protected override void Draw(Painter painter)
    {
        var isPad = LastDevice.current == InputDevice.Gamepad;
        var held = config?.FindHeldButton(Pad.any) ?? hold;
        if (isPad && held != hold && held != PadButton.None) return; // the button does something else now
        var button = held == hold ? this.button : hold;
        var name = !isPad ? keyName : held == hold ? buttonName : Write(NameOf(hold));
        var isSign = isPad && PadSign.Knows(button);
        if ((LastDevice.current == InputDevice.Touch && !isInList) || (name.size.x == 0 && !isSign)) return;
        var frame = isSign ? new Rect(rect.center.x, rect.center.y, 0, 0).Inset(-SignSide / 2) : rect;
        painter.Fill(frame, Theme.outline, Radius);
        painter.Fill(new(frame.x + Edge / 2, frame.y + Edge / 2, frame.width - Edge, frame.height - 2 * Edge), Theme.parchment, Radius - 1);
        var middle = frame.center - new Vector2(0, Edge / 2);
        if (isSign) PadSign.Draw(painter, button, middle);
        else painter.Draw(name, middle - name.size / 2, Theme.ink);
    }

    private TextBlock Write(string name) => Fonts.Layout(name, isInList ? listLetter : letter);

    private static string NameOf(Key key) => key switch
    {
        Key.None => "",
        Key.Escape => "Esc",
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
