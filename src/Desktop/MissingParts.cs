using static SDL.SDL3;

namespace Desktop;

/// <summary>What a machine lacks for the game to start, in the words of somebody who wants to play.</summary>
/// <param name="isRussian">Otherwise they are English.</param>
internal sealed class MissingParts(bool isRussian)
{
    /// <summary>Nothing if this error has another cause.</summary>
    public string? Explain(Exception error) => error switch
    {
        DirectoryNotFoundException
            => Say("Velmora can't start without its pictures and texts.", "Велмора не запустится без своих картинок и текстов.") + $"\n\n{error.Message}.",
        NoWindowException => Say($"Velmora finds no screen to open its window on ({error.Message}).", $"Велмора не находит экрана для своего окна ({error.Message}).")
            + $"\n\n{HowToGetScreen()}",
        DllNotFoundException
            => Say("Velmora can't start without a part of the system.", "Велмора не запустится без одной из частей системы.") + $"\n\n{HowToGetLibrary(error.Message)}",
        { InnerException: { } cause } => Explain(cause),
        _ => null,
    };

    private string HowToGetScreen()
    {
        var start = Say("Start it from a desktop.", "Запусти её с рабочего стола.");
        const string Install = "sudo apt install libx11-6 libxext6 libxcursor1";
        return !OperatingSystem.IsLinux() ? start : $"{start} " + Say(
            $"If this is one, the libraries of X are missing: on Debian and Ubuntu, \"{Install}\" brings them.",
            $"Если это он и есть, не хватает библиотек X: в Debian и Ubuntu их поставит «{Install}».");
    }

    private string HowToGetLibrary(string complaint)
    {
        const string Install = "sudo apt install libfontconfig1";
        return !complaint.Contains("libfontconfig") ? complaint : Say(
            $"It is fontconfig, which finds the system's fonts: on Debian and Ubuntu, \"{Install}\" brings it.",
            $"Это fontconfig, он находит шрифты системы: в Debian и Ubuntu его поставит «{Install}».");
    }

    private string Say(string english, string russian) => isRussian ? russian : english;
}

/// <summary>The system lets no window open, and says why.</summary>
internal sealed class NoWindowException() : Exception(SDL_GetError());
