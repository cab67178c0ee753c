using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using VL2.Database.Input;
using VL2.UI.Prompts;
using Action = VL2.Database.Input.Action;

namespace VL2.Gameplay.Modules.Input;

/// <summary>
/// A key of the keyboard that does the same as a press on what it lies on, or a button for who plays with a gamepad. Fingers need neither.
/// Where another button has to be held it shows that first.
/// </summary>
internal sealed class KeyPrompt : WindowComponent
{
    private const float KeyHeight = 20, SignHeight = 26, ListHeight = 32, Gap = 4;

    private readonly string keyName;
    private readonly Func<PadButton[]> findButtons;

    /// <summary>Whose hands it is for; none for whoever leads the windows.</summary>
    private readonly PlayerInput? person;
    private readonly bool isInList;

    public KeyPrompt(PlayerInput person, Action action) : this(person.config.GetKeyboardButton(action), () => FindButtons(person, action))
        => this.person = person;

    public KeyPrompt(Key key, PadButton button) : this(key, () => button == PadButton.None ? [] : [button]) { }

    private KeyPrompt(Key key, Func<PadButton[]> findButtons, bool isInList = false)
    {
        (keyName, this.findButtons, this.isInList) = (NameOf(key), findButtons, isInList);
        var height = isInList ? ListHeight : KeyHeight;
        box.minimum = new(MathF.Max(KeyCap.Measure(keyName, height), isInList ? Measure(findButtons(), height, Pad.any.faces) : 0), height);
        box.align = Stage.Windows.Align.Start;
    }

    /// <summary>In a list of all keys they are larger, all buttons that belong together are shown, and fingers see the keys, too.</summary>
    public static KeyPrompt InList(InputConfig config, Action action)
    {
        var mode = config.GetModeButton(config.FindFirstModeForAction(action));
        PadButton[] buttons = [.. new[] { mode, config.GetJoystickButton(action, config.FindFirstModeForAction(action)) }.Where(button => button != PadButton.None)];
        return new(config.GetKeyboardButton(action), () => buttons, isInList: true);
    }

    public static KeyPrompt InList(Key key, PadButton button) => new(key, () => [button], isInList: true);

    protected override void Draw(Painter painter)
    {
        var device = person?.device ?? LastDevice.current;
        if (device == InputDevice.Touch && !isInList) return;
        if (device != InputDevice.Gamepad)
        {
            if (keyName.Length > 0) KeyCap.Draw(painter, keyName, rect.center, isInList ? ListHeight : KeyHeight);
            return;
        }
        var height = isInList ? ListHeight : SignHeight;
        var (buttons, faces) = (findButtons(), (person?.pad ?? Pad.any).faces);
        var x = rect.center.x - Measure(buttons, height, faces) / 2;
        foreach (var button in buttons)
        {
            var width = PadSign.Measure(button, height, faces);
            PadSign.Draw(painter, button, new(x + width / 2, rect.center.y), height, faces);
            x += width + Gap;
        }
    }

    private static float Measure(PadButton[] buttons, float height, PadFaces faces)
        => buttons.Sum(button => PadSign.Measure(button, height, faces) + Gap) - Gap;

    /// <summary>None while a button is held that gives all others another meaning.</summary>
    private static PadButton[] FindButtons(PlayerInput person, Action action)
    {
        var config = person.config;
        var held = config.FindHeldMode(person.pad);
        var mode = held != Mode.None ? held : config.FindFirstModeForAction(action);
        var first = held != Mode.None || mode is Mode.UpgradeMenu ? PadButton.None : config.GetModeButton(mode);
        var button = first != PadButton.None ? first : config.GetJoystickButton(action, mode);
        return button == PadButton.None ? [] : [button];
    }

    private static string NameOf(Key key) => key switch
    {
        Key.None => "",
        Key.Escape => "Esc",
        >= Key.Digit0 and <= Key.Digit9 => $"{key - Key.Digit0}",
        _ => $"{key}",
    };
}
