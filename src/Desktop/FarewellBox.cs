using System.ComponentModel;
using System.Diagnostics;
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
        try
        {
            if (OperatingSystem.IsLinux()) NativeLibrary.Load("libXrandr.so.2"); // without this one the window library would fall over its own box
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, "Velmora", Describe(error, FindLanguage() == Russian), null);
        }
        catch (DllNotFoundException) // it can be the window library itself that is missing
        {
            var isRussian = Environment.GetEnvironmentVariable("LANG")?.StartsWith(Russian, StringComparison.Ordinal) == true;
            if (OperatingSystem.IsLinux()) ShowByDesktop(Describe(error, isRussian));
        }
    }

    public static string Describe(Exception error, bool isRussian)
    {
        var log = Path.Combine(DataFolder.Path, "log.txt");
        return new MissingParts(isRussian).Explain(error)
            ?? (isRussian ? $"Велморе пришлось закрыться: {(error as SilentGameException)?.russian ?? error.Message}\n\nПодробности записаны в {log}."
                : $"Velmora has to end: {error.Message}\n\nMore is written in {log}.");
    }

    /// <summary>Lets a program show it that comes with most desktops: one with GNOME and its relatives, the other with KDE.</summary>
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
            catch (Win32Exception) { } // there is no such program
        }
    }

    /// <summary>The language of the game, if it has got so far, or else that of the system.</summary>
    private static string? FindLanguage()
        => SystemLanguages.Get().Prepend(Localization.language).FirstOrDefault(language => language is English or Russian);
}
