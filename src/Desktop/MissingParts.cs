using static SDL.SDL3;

namespace Desktop;

/// <summary>What a machine lacks for the game to start, in the words of somebody who wants to play.</summary>
internal static class MissingParts
{
    /// <summary>Nothing if this error has another cause.</summary>
    public static string? Explain(Exception error) => error switch
    {
        DirectoryNotFoundException => $"Velmora can't start without its pictures and texts.\n\n{error.Message}.",
        NoWindowException => $"Velmora finds no screen to open its window on ({error.Message}).\n\n{HowToGetScreen()}",
        DllNotFoundException => $"Velmora can't start without a part of the system.\n\n{HowToGetLibrary(error.Message)}",
        { InnerException: { } cause } => Explain(cause),
        _ => null,
    };

    private static string HowToGetScreen() => OperatingSystem.IsLinux()
        ? "Start it from a desktop. If this is one, the libraries of X are missing: on Debian and Ubuntu, \"sudo apt install libx11-6 libxext6 libxcursor1\" brings them."
        : "Start it from a desktop.";

    private static string HowToGetLibrary(string complaint) => complaint.Contains("libfontconfig")
        ? "It is fontconfig, which finds the system's fonts: on Debian and Ubuntu, \"sudo apt install libfontconfig1\" brings it."
        : complaint;
}

/// <summary>The system lets no window open, and says why.</summary>
internal sealed class NoWindowException() : Exception(SDL_GetError());
