using System.Runtime.InteropServices;
using KX.Engine;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Explains to players what is missing to start the game.</summary>
/// <param name="isRussian">Whether to explain in Russian; otherwise in English.</param>
internal sealed class MissingDependencies(bool isRussian)
{
    /// <summary>The packages that the game needs on Debian and Ubuntu.</summary>
    private const string Packages = "libfontconfig1 libssl3 libx11-6 libxcursor1 libxext6 libxrandr2";

    /// <summary>
    /// The file names of the OpenSSL library in its various versions. If .NET finds none of them, it ends the program without a message box.
    /// </summary>
    private static readonly string[] encryption =
        ["libssl.so.3", "libssl.so.1.1", "libssl.so.1.0.2", "libssl.so.1.0.0", "libssl.so.10", "libssl.so"];

    /// <exception cref="DllNotFoundException">OpenSSL is missing on Linux.</exception>
    public static void Check()
    {
        if (!OperatingSystem.IsLinux() || Array.Exists(encryption, library => NativeLibrary.TryLoad(library, out _))) return;
        throw new DllNotFoundException(encryption[0]);
    }

    /// <summary>Describes what is missing; null if the error has another cause.</summary>
    public string? Explain(Exception error) => error switch
    {
        DirectoryNotFoundException
            => Localize("Velmora can't start without its pictures and texts.", "Велмора не запустится без своих картинок и текстов.")
            + $"\n\n{error.Message}.",
        NoWindowException => Localize("Velmora can't find a screen for its window", "Велмора не находит экрана для своего окна")
            + $" ({error.Message}).\n\n{HowToGetScreen()}",
        DllNotFoundException when OldLinux.IsCause(error)
            => Localize("Velmora can't start on this version of Linux, which is too old. It needs one of these, or a later one:",
                "Велмора не запустится на таком старом Linux. Подойдут эти или новее:") + $"\n{OldLinux.Minimum}",
        DllNotFoundException => Localize("Velmora can't start without a part of the system.", "Велмора не запустится без одной из частей системы.")
            + $"\n\n{(OperatingSystem.IsLinux() ? HowToGetPackages() : error.Message)}",
        { InnerException: { } cause } => Explain(cause),
        _ => null,
    };

    private string HowToGetScreen()
    {
        var start = Localize("Start it from a desktop.", "Запусти её с рабочего стола.");
        return !OperatingSystem.IsLinux() ? start
            : $"{start} {Localize("If this is one, it lacks some libraries.", "Если это он и есть, ему не хватает библиотек.")} {HowToGetPackages()}";
    }

    private string HowToGetPackages()
        => Localize("On Debian and Ubuntu this brings all that the game needs:", "В Debian и Ubuntu всё, что нужно игре, ставит команда:")
        + $"\nsudo apt install {Packages}";

    private string Localize(string english, string russian) => isRussian ? russian : english;
}

/// <summary>The system can't open a window. The message says why.</summary>
internal sealed class NoWindowException() : Exception(SDL_GetError());
