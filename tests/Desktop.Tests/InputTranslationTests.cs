using KX;
using SDL;
using Stage.Input;

namespace Desktop.Tests;

public class InputTranslationTests
{
    private readonly InputTranslation translation = new() { pixelDensity = 2, windowSize = new(1000, 500) };

    public static TheoryData<SDL_Event, InputEvent?> Events => new()
    {
        {
            new() { motion = new() { type = SDL_EventType.SDL_EVENT_MOUSE_MOTION, x = 10, y = 20 } },
            new(InputKind.PointerMoved) { position = new(20, 40) }
        },
        {
            new() { button = new() { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, button = 3, x = 1, y = 2 } },
            new(InputKind.PointerDown) { button = 1, position = new(2, 4) }
        },
        {
            new() { button = new() { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, button = 1, which = SDL3.SDL_TOUCH_MOUSEID } },
            null // the finger has already been reported
        },
        {
            new() { button = new() { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, button = 1, which = SDL3.SDL_PEN_MOUSEID } },
            new(InputKind.PointerDown)
        },
        { new() { tfinger = new() { type = SDL_EventType.SDL_EVENT_FINGER_DOWN, touchID = SDL3.SDL_PEN_TOUCHID } }, null }, // the same pen
        {
            new()
            {
                wheel = new()
                {
                    type = SDL_EventType.SDL_EVENT_MOUSE_WHEEL, x = 2, y = 1, direction = SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED,
                },
            },
            new(InputKind.Wheel) { position = new(-2, 1), isNatural = true }
        },
        {
            new() { key = new() { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = SDL_Keycode.SDLK_Q, repeat = true } },
            new(InputKind.KeyDown) { key = Key.Q, repeated = true }
        },
        { new() { key = new() { type = SDL_EventType.SDL_EVENT_KEY_UP, key = SDL_Keycode.SDLK_KP_7 } }, new(InputKind.KeyUp) { key = Key.Digit7 } },
        { new() { key = new() { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = SDL_Keycode.SDLK_MUTE } }, null },
        { Press((SDL_Keycode)'ą', SDL_Scancode.SDL_SCANCODE_1), new(InputKind.KeyDown) { key = Key.Digit1 } }, // Lithuanian
        { Press((SDL_Keycode)'é', SDL_Scancode.SDL_SCANCODE_0), new(InputKind.KeyDown) { key = Key.Digit0 } }, // Czech
        { Press((SDL_Keycode)'§', SDL_Scancode.SDL_SCANCODE_GRAVE), new(InputKind.KeyDown) { key = Key.Backquote } }, // Swiss
        { Press(SDL_Keycode.SDLK_0, SDL_Scancode.SDL_SCANCODE_GRAVE), new(InputKind.KeyDown) { key = Key.Digit0 } }, // Hungarian
        { new() { edit = new() { type = SDL_EventType.SDL_EVENT_TEXT_EDITING, start = 2, length = 1 } }, new(InputKind.Composing) { caret = 3 } },
        { new() { edit = new() { type = SDL_EventType.SDL_EVENT_TEXT_EDITING, start = -1 } }, new(InputKind.Composing) { caret = int.MaxValue } },
        { new() { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST } }, new(InputKind.FocusLost) },
        { new() { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_MOVED } }, null },
    };

    [Theory]
    [MemberData(nameof(Events))]
    public void SystemEventsBecomeInputEvents(SDL_Event systemEvent, InputEvent? expected)
        => Assert.Equal(expected, translation.Translate(systemEvent));

    [Fact]
    public void EachFingerKeepsItsNumberUntilItLeaves()
    {
        Assert.Equal(1, Touch(SDL_EventType.SDL_EVENT_FINGER_DOWN, 77).pointer);
        Assert.Equal(2, Touch(SDL_EventType.SDL_EVENT_FINGER_DOWN, 5).pointer);
        Assert.Equal(1, Touch(SDL_EventType.SDL_EVENT_FINGER_UP, 77).pointer);
        Assert.Equal(2, Touch(SDL_EventType.SDL_EVENT_FINGER_MOTION, 5).pointer);
        Assert.Equal(1, Touch(SDL_EventType.SDL_EVENT_FINGER_DOWN, 78).pointer);
        Assert.Equal(new Vector2(500, 125), Touch(SDL_EventType.SDL_EVENT_FINGER_MOTION, 5).position);
    }

    /// <summary>On some desktops, a window already comes forward when the mouse enters it. Then even a quick click counts.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyClickThatFocusesTheWindowIsIgnored(bool isForwardByClick)
    {
        const ulong Frame = 16_000_000, Second = 1_000_000_000;
        var clicked = new InputTranslation { isMouseHeld = () => isForwardByClick };
        clicked.Translate(new() { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED, timestamp = Second } });
        Assert.Equal(isForwardByClick, Click(Second + Frame) == null);
        Assert.NotNull(Click(2 * Second));

        InputEvent? Click(ulong time)
            => clicked.Translate(new() { button = new() { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, button = 1, timestamp = time } });
    }

    private static SDL_Event Press(SDL_Keycode key, SDL_Scancode place)
        => new() { key = new() { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = key, scancode = place } };

    private InputEvent Touch(SDL_EventType type, ulong finger)
        => translation.Translate(new() { tfinger = new() { type = type, fingerID = (SDL_FingerID)finger, x = 0.5f, y = 0.25f } })!.Value;
}
