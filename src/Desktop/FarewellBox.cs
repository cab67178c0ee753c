using KX.Engine;
using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>
/// Says in a window of the system why the game ends, for players who started it without a console. Its texts stand here, since
/// those of the game can be what is missing.
/// </summary>
internal static unsafe class FarewellBox
{
    /// <summary>Waits until it is closed. Where no window is possible, the log has said it already.</summary>
    public static void Show(Exception error) => SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, "Velmora", Describe(error), null);

    private static string Describe(Exception error)
        => MissingParts.Explain(error) ?? $"Velmora has to end: {error.Message}\n\nMore is written in {Path.Combine(DataFolder.Path, "log.txt")}.";
}
