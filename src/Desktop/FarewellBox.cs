using System.Runtime.InteropServices;
using KX.Engine;
using SDL;
using Stage.Texts;
using static SDL.SDL3;

namespace Desktop;

/// <summary>
/// Says in a window of the system why the game ends, for players who started it without a console. Its texts stand here, since
/// those of the game can be what is missing.
/// </summary>
public static unsafe class FarewellBox
{
    private const string English = "en", Russian = "ru";

    /// <summary>Waits until it is closed. Where no window is possible, the log has said it already.</summary>
    public static void Show(Exception error)
    {
        // without this one the window library would fall over its own box
        if (OperatingSystem.IsLinux() && !NativeLibrary.TryLoad("libXrandr.so.2", out _)) return;
        try
        {
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, "Velmora", Describe(error, FindLanguage() == Russian), null);
        }
        catch (DllNotFoundException) { } // it can be the window library itself that is missing
    }

    public static string Describe(Exception error, bool isRussian)
    {
        var log = Path.Combine(DataFolder.Path, "log.txt");
        return new MissingParts(isRussian).Explain(error)
            ?? (isRussian ? $"Велморе пришлось закрыться: {(error as SilentGameException)?.russian ?? error.Message}\n\nПодробности записаны в {log}."
                : $"Velmora has to end: {error.Message}\n\nMore is written in {log}.");
    }

    /// <summary>The language of the game, if it has got so far, or else that of the system.</summary>
    private static string? FindLanguage()
        => SystemLanguages.Get().Prepend(Localization.language).FirstOrDefault(language => language is English or Russian);
}
