namespace Stage.Input;

/// <summary>Which buttons of any gamepad go down right now, for whoever asks every frame instead of waiting for events.</summary>
public static class PadButtons
{
    private static readonly HashSet<PadButton> pressed = [];

    /// <summary>Whether the button went down in this frame.</summary>
    public static bool WentDown(PadButton button) => pressed.Contains(button);

    internal static void BeginFrame() => pressed.Clear();

    internal static void Hear(in InputEvent happened)
    {
        if (happened.kind == InputKind.PadDown) pressed.Add(happened.padButton);
    }
}
