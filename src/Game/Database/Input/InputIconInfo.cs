using KX.Content;
using Stage.Input;

namespace VL2.Database.Input;

/// <summary>The pictures and captions of keys and buttons on some systems.</summary>
public sealed class InputIconInfo : InputPlatformInfo<InputIconInfo>
{
    public Item[] items = [];

    public PictureId GetIcon(string customKey, JoystickMode mode) => Find(item => item.customKey == customKey, mode)?.iconResource ?? default;

    public PictureId GetIcon(Key key, JoystickMode mode) => Find(item => item.keyboardKey == key, mode)?.iconResource ?? default;

    public PictureId GetIcon(PadButton button, JoystickMode mode) => Find(item => item.joystickButton == button, mode)?.iconResource ?? default;

    public LocalizationKey GetLocalizationKey(string customKey, JoystickMode mode) => Find(item => item.customKey == customKey, mode)?.keyText ?? default;

    /// <summary>The item has to serve every mode that is asked for.</summary>
    private Item? Find(Func<Item, bool> isMeant, JoystickMode mode) => items.FirstOrDefault(item => isMeant(item) && (mode & ~item.joystickMode) == 0);

    public sealed class Item
    {
        public JoystickMode joystickMode = JoystickMode.All;
        public PadButton? joystickButton;
        public Key? keyboardKey;

        /// <summary>For a prompt that is neither key nor button.</summary>
        public string? customKey;
        public LocalizationKey keyText;
        public PictureId iconResource;
    }
}

/// <summary>The ways in which the buttons of a gamepad can be laid out.</summary>
[Flags]
public enum JoystickMode
{
    Mode1 = 1,
    Mode2 = 2,
    All = 3,
}
