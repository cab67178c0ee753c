using KX;
using SDL;
using Stage.Input;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Translates the system's input events, except those of gamepads, to events of the stage.</summary>
public sealed unsafe class InputTranslation
{
    /// <summary>
    /// How long clicks are ignored after a click has given the window the focus, in nanoseconds. That click should do nothing else.
    /// </summary>
    private const ulong TimeToComeForward = 150_000_000;

    /// <summary>The fingers on the screen by index. An index is reused after its finger was lifted.</summary>
    private readonly List<SDL_FingerID?> fingers = [];

    /// <summary>When a click gave the window the focus, as an event timestamp in nanoseconds.</summary>
    private ulong? focusClickTime;

    /// <summary>Whether a mouse button is held, inside or outside the window.</summary>
    public Func<bool> isMouseHeld { get; init; } = () => SDL_GetGlobalMouseState(null, null) != 0;

    /// <summary>Pixels per unit of the system's window coordinates.</summary>
    public float pixelDensity { get; set; } = 1;

    /// <summary>In pixels. Needed because finger positions are fractions of it.</summary>
    public Vector2 windowSize { get; set; }

    /// <summary>Returns the input event for a system event; null if there is none.</summary>
    public InputEvent? Translate(in SDL_Event systemEvent) => systemEvent.Type switch
    {
        SDL_EventType.SDL_EVENT_MOUSE_MOTION when systemEvent.motion.which != SDL_TOUCH_MOUSEID
            => new(InputKind.PointerMoved) { position = ToPixels(systemEvent.motion.x, systemEvent.motion.y) },
        SDL_EventType.SDL_EVENT_DROP_POSITION => new(InputKind.PointerMoved) { position = ToPixels(systemEvent.drop.x, systemEvent.drop.y) },
        SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when systemEvent.button.timestamp < focusClickTime + TimeToComeForward => null,
        SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN => Button(InputKind.PointerDown, systemEvent.button),
        SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP => Button(InputKind.PointerUp, systemEvent.button),
        SDL_EventType.SDL_EVENT_MOUSE_WHEEL => Wheel(systemEvent.wheel),
        SDL_EventType.SDL_EVENT_FINGER_DOWN => Finger(InputKind.PointerDown, systemEvent.tfinger),
        SDL_EventType.SDL_EVENT_FINGER_MOTION => Finger(InputKind.PointerMoved, systemEvent.tfinger),
        SDL_EventType.SDL_EVENT_FINGER_UP => Finger(InputKind.PointerUp, systemEvent.tfinger),
        SDL_EventType.SDL_EVENT_FINGER_CANCELED => Finger(InputKind.PointerCancelled, systemEvent.tfinger),
        SDL_EventType.SDL_EVENT_KEY_DOWN => KeyEvent(InputKind.KeyDown, systemEvent.key),
        SDL_EventType.SDL_EVENT_KEY_UP => KeyEvent(InputKind.KeyUp, systemEvent.key),
        SDL_EventType.SDL_EVENT_TEXT_INPUT => new(InputKind.Text) { text = systemEvent.text.GetText() },
        SDL_EventType.SDL_EVENT_TEXT_EDITING => Composing(systemEvent.edit),
        SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED => OnFocusGained(systemEvent.window),
        SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST => new(InputKind.FocusLost),
        _ => null,
    };

    private Vector2 ToPixels(float x, float y) => new Vector2(x, y) * pixelDensity;

    /// <summary>
    /// Called when the window gets the focus. If no mouse button is held, the focus didn't come from a click, and the next click isn't ignored.
    /// </summary>
    private InputEvent OnFocusGained(in SDL_WindowEvent window)
    {
        focusClickTime = isMouseHeld() ? window.timestamp : null;
        return new(InputKind.FocusGained);
    }

    private InputEvent? Button(InputKind kind, in SDL_MouseButtonEvent press)
    {
        if (press.which == SDL_TOUCH_MOUSEID) return null; // also reported as a finger
        var button = press.button switch { 1 => 0, 2 => 2, 3 => 1, _ => press.button - 1 };
        return new(kind) { button = button, position = ToPixels(press.x, press.y) };
    }

    private static InputEvent Wheel(in SDL_MouseWheelEvent wheel) => new(InputKind.Wheel)
    {
        position = new(-wheel.x, wheel.y), // the system's x grows to the right, ours to the left
        isNatural = wheel.direction == SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED,
    };

    private InputEvent? Finger(InputKind kind, in SDL_TouchFingerEvent touch)
    {
        if (touch.touchID == SDL_PEN_TOUCHID) return null; // also reported as a mouse, and would press everything twice
        var id = touch.fingerID;
        var place = fingers.IndexOf(id);
        if (place < 0) place = fingers.IndexOf(null);
        if (place < 0)
        {
            place = fingers.Count;
            fingers.Add(null);
        }
        fingers[place] = kind is InputKind.PointerUp or InputKind.PointerCancelled ? null : id;
        return new(kind) { pointer = place + 1, position = new(touch.x * windowSize.x, touch.y * windowSize.y) };
    }

    /// <summary>
    /// Translates the unfinished word of an input method. If the system reports no cursor position, the cursor is at the end of the word.
    /// </summary>
    private static InputEvent Composing(in SDL_TextEditingEvent word)
        => new(InputKind.Composing) { text = word.GetText(), caret = word.start < 0 ? int.MaxValue : word.start + Math.Max(0, word.length) };

    private static InputEvent? KeyEvent(InputKind kind, in SDL_KeyboardEvent press)
        => Keys.From(press.key, press.scancode) is var key and not Key.None ? new(kind) { key = key, repeated = press.repeat } : null;
}
