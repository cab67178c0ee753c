using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using VL2.Database.Input;
using VL2.UI.Prompts;

namespace VL2.Gameplay.Modules.Input;

/// <summary>Shows the key or the gamepad button for an action, depending on the device that the player is using.</summary>
internal sealed class KeyPrompt : WindowComponent
{
    private const float KeyHeight = 20, SignHeight = 26, ListHeight = 32, Gap = 4;

    /// <summary>Returns the current key, since the player can change it.</summary>
    private readonly Func<Key> findKey;
    private readonly Func<PadButton[]> findButtons;
    private string keyName = "";

    /// <summary>The player whose buttons are shown; null for the player who controls the windows.</summary>
    private readonly PlayerInput? playerInput;
    private readonly bool isInList;

    public KeyPrompt(PlayerInput playerInput, InputAction action)
        : this(() => playerInput.config.GetKeyboardButton(action), () => FindButtons(playerInput, action))
        => this.playerInput = playerInput;

    public KeyPrompt(Key key, PadButton button)
        : this(() => key, () => button == PadButton.None ? [] : [button]) { }

    /// <summary>A prompt whose gamepad button is hidden while the battle uses that button for something else.</summary>
    public KeyPrompt(PlayerInput playerInput, Key key, PadButton button)
        : this(() => key, () => playerInput.joystick.layout.Takes(button) ? [] : [button]) => this.playerInput = playerInput;

    private KeyPrompt(Func<Key> findKey, Func<PadButton[]> findButtons, bool isInList = false)
    {
        this.findKey = findKey;
        this.findButtons = findButtons;
        this.isInList = isInList;
        box.align = Align.Start;
        keyName = NameOf(findKey());
    }

    /// <summary>A prompt in the list of all keys. It is larger, shows all buttons of a combination, and is visible on touch screens, too.</summary>
    public static KeyPrompt InList(InputAction action)
    {
        var config = KeyBindings.config;
        var way = Array.Find(config.joystickItems, item => item.action == action);
        PadButton[] buttons = [.. new[] { config.GetModeButton(way.activationMode), way.button }.Where(button => button != PadButton.None)];
        return new(() => KeyBindings.config.GetKeyboardButton(action), () => buttons, isInList: true);
    }

    public static KeyPrompt InList(Key key, PadButton button) => new(() => key, () => [button], isInList: true);

    /// <summary>The name of a key as printed on it. The space bar and the arrow keys have a translated name.</summary>
    public static string NameOf(Key key) => key switch
    {
        Key.None => "",
        Key.Escape => "Esc",
        >= Key.Digit0 and <= Key.Digit9 => $"{key - Key.Digit0}",
        Key.Minus => "-",
        Key.Plus => "+",
        Key.Comma => ",",
        Key.Period => ".",
        Key.Slash => "/",
        Key.Backquote => "`",
        Key.Space or Key.Up or Key.Down or Key.Left or Key.Right => Localization.Get($"Keys|{key}"),
        _ => $"{key}",
    };

    public override Vector2 Measure(Vector2 available)
    {
        var height = isInList ? ListHeight : KeyHeight;
        return new(MathF.Max(KeyCap.Measure(keyName, height), isInList ? Measure(findButtons(), height, Pad.any.labels) : 0), height);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var name = NameOf(findKey());
        if (name == keyName) return;
        keyName = name;
        InvalidateLayout();
    }

    protected override void Draw(Painter painter)
    {
        var device = playerInput?.device ?? LastInputDevice.current;
        if (device == InputDevice.Touch && !isInList) return;
        if (device != InputDevice.Gamepad)
        {
            if (keyName.Length > 0) KeyCap.Draw(painter, keyName, rect.center, isInList ? ListHeight : KeyHeight);
            return;
        }
        var height = isInList ? ListHeight : SignHeight;
        var (buttons, labels) = (findButtons(), (playerInput?.pad ?? Pad.any).labels);
        var x = rect.center.x - Measure(buttons, height, labels) / 2;
        foreach (var button in buttons)
        {
            var width = PadButtonPicture.Measure(button, height, labels);
            PadButtonPicture.Draw(painter, button, new(x + width / 2, rect.center.y), height, labels);
            x += width + Gap;
        }
    }

    private static float Measure(PadButton[] buttons, float height, PadLabels labels)
        => buttons.Sum(button => PadButtonPicture.Measure(button, height, labels) + Gap) - Gap;

    /// <summary>The buttons that trigger the action now; empty if another button has to be held first.</summary>
    private static PadButton[] FindButtons(PlayerInput playerInput, InputAction action)
    {
        var config = playerInput.config;
        var held = config.FindHeldMode(playerInput.pad);
        var mode = held != Mode.None ? held : config.FindFirstModeForAction(action);
        if (held == Mode.None && mode != Mode.UpgradeMenu && config.GetModeButton(mode) != PadButton.None) return [];
        var button = config.GetJoystickButton(action, mode);
        return button == PadButton.None ? [] : [button];
    }
}

/// <summary>
/// Draws a line along a row of elements, and in its middle the gamepad button that has to be held to use them. While that button is held, each
/// element shows its own button instead (<see cref="KeyPrompt"/>).
/// </summary>
internal static class HoldButtonPrompt
{
    private const float SignHeight = 26, Line = 3.5f, Edge = 2.5f;

    /// <param name="action">The action of any element in the row.</param>
    public static void Draw(Painter painter, PlayerInput playerInput, InputAction action, Vector2 from, Vector2 to)
    {
        var config = playerInput.config;
        if (playerInput.device != InputDevice.Gamepad || config.FindHeldMode(playerInput.pad) != Mode.None) return;
        var button = config.GetModeButton(config.FindFirstModeForAction(action));
        if (button == PadButton.None) return;
        painter.Line([from, to], Theme.outline, Line + 2 * Edge);
        painter.Line([from, to], Theme.parchment, Line);
        PadButtonPicture.Draw(painter, button, (from + to) / 2, SignHeight, playerInput.pad.labels);
    }
}
