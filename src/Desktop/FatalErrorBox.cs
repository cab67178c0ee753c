using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using KX.Engine;
using SDL;
using Stage.Texts;
using static SDL.SDL3;

namespace Desktop;

/// <summary>
/// Shows a system message box with the reason why the game has to end, for players who started it without a console. The texts are in the code,
/// because the game's text files may be missing.
/// </summary>
public static unsafe class FatalErrorBox
{
    private const string English = "en", Russian = "ru";

    /// <summary>Blocks until the box is closed. Does nothing if no box can be shown.</summary>
    public static void Show(Exception error)
    {
        try
        {
            if (OperatingSystem.IsLinux()) NativeLibrary.Load("libXrandr.so.2"); // throws if the library is missing, without which SDL would crash
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, "Velmora", Describe(error, FindLanguage() == Russian), null);
        }
        catch (DllNotFoundException) // libXrandr or SDL itself is missing
        {
            var isRussian = Environment.GetEnvironmentVariable("LANG")?.StartsWith(Russian, StringComparison.Ordinal) == true;
            if (OperatingSystem.IsLinux()) ShowByDesktop(Describe(error, isRussian));
        }
    }

    public static string Describe(Exception error, bool isRussian)
    {
        var log = Path.Combine(DataFolder.Path, "log.txt");
        return new MissingDependencies(isRussian).Explain(error)
            ?? (isRussian
                ? $"Велморе пришлось закрыться: {(error as GameNotRespondingException)?.russian ?? error.Message}\n\nПодробности записаны в {log}."
                : $"Velmora has to end: {error.Message}\n\nMore is written in {log}.");
    }

    /// <summary>Uses a dialog program of the desktop: zenity for GNOME and similar ones, kdialog for KDE.</summary>
    private static void ShowByDesktop(string text)
    {
        foreach (var (program, arguments) in new[] { ("zenity", new[] { "--error", "--no-markup", "--text", text }), ("kdialog", ["--error", text]) })
        {
            try
            {
                using var box = Process.Start(program, [.. arguments, "--title", "Velmora"]);
                box.WaitForExit();
                return;
            }
            catch (Win32Exception) { } // the program isn't installed
        }
    }

    /// <summary>
    /// The game's language if its texts are already loaded, otherwise the first system language that is English or Russian; null if there is none.
    /// </summary>
    private static string? FindLanguage()
        => SystemLanguages.Get().Prepend(Localization.language).FirstOrDefault(language => language is English or Russian);
}
