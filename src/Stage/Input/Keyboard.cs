using KX;

namespace Stage.Input;

/// <summary>The state of the keyboard, for code that polls it in each frame instead of handling events.</summary>
public static class Keyboard
{
    private static readonly HashSet<Key> held = [];
    private static readonly HashSet<Key> pressed = [];

    public static bool IsDown(Key key) => held.Contains(key);

    /// <summary>Whether the key went down in this frame.</summary>
    public static bool WentDown(Key key) => pressed.Contains(key);

    /// <summary>The direction of the held arrow keys, with y down.</summary>
    public static Vector2 arrows => new(
        (IsDown(Key.Right) ? 1 : 0) - (IsDown(Key.Left) ? 1 : 0), (IsDown(Key.Down) ? 1 : 0) - (IsDown(Key.Up) ? 1 : 0));

    /// <summary>Whether any key went down in this frame.</summary>
    internal static bool hasNewPress => pressed.Count > 0;

    internal static void BeginFrame() => pressed.Clear();

    internal static void Handle(in InputEvent inputEvent)
    {
        switch (inputEvent.kind)
        {
            case InputKind.KeyDown when held.Add(inputEvent.key):
                pressed.Add(inputEvent.key);
                break;
            case InputKind.KeyUp:
                held.Remove(inputEvent.key);
                break;
            case InputKind.FocusLost: // the key-up events would go to another window
                Reset();
                break;
        }
    }

    internal static void Reset() => held.Clear();
}
