using System.Collections;
using KX;
using KX.Content;
using KX.Engine;
using Stage.Texts;
using Stage.Windows;
using VL2.Database;
using VL2.Managers;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Online;

/// <summary>
/// Downloads the changes that the owner of the chosen server has made to the game's content. They are stored on this machine, so that the next start
/// uses them from the beginning. They have no effect on other servers.
/// </summary>
public static class ServerContentDownloader
{
    /// <summary>
    /// The content with which the game has just restarted, and the path of its file. Without it, the game would restart again and again if the file
    /// couldn't be written.
    /// </summary>
    private static (string file, ServerContent? content)? latest;

    /// <summary>The time limit for checking new content, because a server could send content whose check never ends.</summary>
    private static readonly TimeSpan checkTimeout = TimeSpan.FromSeconds(60);

    /// <summary>
    /// The file with the content changes of the chosen server. No other server can have the name "own server", because addresses never contain a
    /// space.
    /// </summary>
    private static string file => Path.Combine(DataFolder.Path, "Servers",
        (ChosenServer.address is { } server ? Uri.EscapeDataString(server.Authority) : "own server") + ".zip");

    /// <summary>Loads the stored changes of the chosen server, before the game reads its content.</summary>
    public static void Begin()
    {
        var kept = latest is { } told && told.file == file ? told.content
            : File.Exists(file) ? TryRead(() => ServerContent.Read(File.ReadAllBytes(file), file)) : null;
        if (kept?.mark == ServerContent.current?.mark) return;
        ServerContent.current = kept;
        Localization.Load(ContentFolder.Of("texts"), Localization.language, kept);
    }

    /// <summary>Checks whether the server has new content. If the game restarts with it, this coroutine never ends.</summary>
    /// <param name="mark">The hash of the server's content; null if the server has no changes.</param>
    public static IEnumerator Follow(string? mark)
    {
        var isNew = latest != null;
        latest = null;
        if (isNew || mark == ServerContent.current?.mark) yield break;
        var (place, content) = (file, (ServerContent?)null);
        if (mark == null) TryChange(() => File.Delete(place));
        else
        {
            var question = new AsyncRequestOperation<ResponseData<ContentResponseTO>>(NetworkManager.GetContent);
            yield return question.WaitActive();
            if (question.answer.data?.pack is not { } pack) yield break;
            using var timeout = new CancellationTokenSource(checkTimeout);
            var look = new AsyncRequestOperation<ServerContent?>(
                Task.Run(() => TryRead(() => Keep(pack, mark, place, timeout.Token))).WaitAsync(timeout.Token));
            while (!look.IsDone) yield return null;
            if (look.Error != null || look.answer == null) yield break;
            content = look.answer;
        }
        if (WindowSystem.IsOpen<MatchScreen>()) yield break; // don't interrupt a match: the next start has the changes
        latest = (place, content);
        GameManager.FullRestart();
        while (true) yield return null;
    }

    /// <summary>Checks all of the new content, and stores it only if it is valid. The server could send anything.</summary>
    /// <param name="end">Cancelled when the check takes too long. Then the content isn't stored.</param>
    private static ServerContent Keep(string text, string mark, string place, CancellationToken end)
    {
        var pack = Convert.FromBase64String(text);
        var content = ServerContent.Read(pack, "server");
        if (content.mark != mark) throw new InvalidDataException("Its hash isn't the one that the server has sent");
        ServerContentCheck.Run(content);
        end.ThrowIfCancellationRequested();
        TryChange(() =>
        {
            Directory.CreateDirectory(Path.GetDirectoryName(place)!);
            AtomicFile.Write(place, pack);
        });
        return content;
    }

    /// <summary>Changes the stored file. If this fails, a later start of the game tries again.</summary>
    private static void TryChange(Action change)
    {
        try
        {
            change();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The content of this server can't be saved: {error.Message}");
        }
    }

    private static ServerContent? TryRead(Func<ServerContent> read)
    {
        try
        {
            return read();
        }
        catch (Exception error) // the content may be damaged in any way
        {
            Log.Warning($"The content of this server can't be used: {error.Message}");
            return null;
        }
    }
}
