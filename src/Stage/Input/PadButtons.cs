namespace Stage.Input;

/// <summary>Which buttons of any gamepad are held or go down right now, for whoever asks every frame instead of waiting for events.</summary>
public static class PadButtons
{
    private static readonly HashSet<PadButton> held = [];
    private static readonly HashSet<PadButton> pressed = [];

    public static bool IsDown(PadButton button) => held.Contains(button);

    /// <summary>Whether the button went down in this frame.</summary>
    public static bool WentDown(PadButton button) => pressed.Contains(button);

    internal static void BeginFrame() => pressed.Clear();

    internal static void Hear(in InputEvent happened)
    {
        if (happened.kind == InputKind.PadUp) held.Remove(happened.padButton);
        if (happened.kind != InputKind.PadDown) return;
        held.Add(happened.padButton);
        pressed.Add(happened.padButton);
    }

    internal static void Reset() => held.Clear();
}
