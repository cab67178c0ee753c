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
/// Downloads the changes that the owner of the player's server has made to the game. They are stored, so that the next start has them from the
/// beginning. On other servers the game is as usual.
/// </summary>
public static class ContentSupply
{
    /// <summary>
    /// The content with which the game has just restarted, and its file, which can't be written on every machine. The game doesn't restart a second
    /// time, whatever the server says now.
    /// </summary>
    private static (string file, ServerContent? content)? latest;

    /// <summary>The time limit for checking new content. A server could send some that takes for ever.</summary>
    private static readonly TimeSpan longestLook = TimeSpan.FromSeconds(60);

    /// <summary>
    /// The file with the changes of the chosen server. No address contains a space, so no other server can replace the file of the player's own one.
    /// </summary>
    private static string file => Path.Combine(DataFolder.Path, "Servers",
        (ChosenServer.address is { } server ? Uri.EscapeDataString(server.Authority) : "own server") + ".zip");

    /// <summary>Loads the stored changes of the chosen server, before the game reads its content.</summary>
    public static void Begin()
    {
        var kept = latest is { } told && told.file == file ? told.content
            : File.Exists(file) ? TryRead(() => ServerContent.Read(File.ReadAllBytes(file), file)) : null;
        if (kept?.mark == ServerContent.inGame?.mark) return;
        ServerContent.inGame = kept;
        Localization.Load(ContentFolder.Of("texts"), Localization.language, kept);
    }

    /// <summary>Downloads the current changes. If they are new, the game restarts with them, and this coroutine never ends.</summary>
    /// <param name="mark">The mark of the server's content; null if there are no changes.</param>
    public static IEnumerator Follow(string? mark)
    {
        var isNew = latest != null;
        latest = null;
        if (isNew || mark == ServerContent.inGame?.mark) yield break;
        var (place, content) = (file, (ServerContent?)null);
        if (mark == null) TryChange(() => File.Delete(place));
        else
        {
            var question = new AsyncRequestOperation<ResponseData<ContentResponseTO>>(NetworkManager.GetContent);
            yield return question.WaitActive();
            if (question.answer.data?.pack is not { } pack) yield break;
            using var patience = new CancellationTokenSource(longestLook);
            var look = new AsyncRequestOperation<ServerContent?>(
                Task.Run(() => TryRead(() => Keep(pack, mark, place, patience.Token))).WaitAsync(patience.Token));
            while (!look.IsDone) yield return null;
            if (look.Error != null || look.answer == null) yield break;
            content = look.answer;
        }
        if (WindowSystem.IsOpen<MatchScreen>()) yield break; // don't interrupt a match: the next start has the changes
        latest = (place, content);
        GameManager.FullRestart();
        while (true) yield return null;
    }

    /// <summary>Stores new content after checking all of it, since the game trusts nothing that it hasn't checked itself.</summary>
    /// <param name="end">Cancels the check. Content that takes longer isn't stored either, since each start would take as long.</param>
    private static ServerContent Keep(string text, string mark, string place, CancellationToken end)
    {
        var pack = Convert.FromBase64String(text);
        var content = ServerContent.Read(pack, "server");
        if (content.mark != mark) throw new InvalidDataException("It isn't what the server has named");
        ServerContentCheck.Run(content);
        end.ThrowIfCancellationRequested();
        TryChange(() =>
        {
            Directory.CreateDirectory(Path.GetDirectoryName(place)!);
            SafeFile.Write(place, pack);
        });
        return content;
    }

    /// <summary>Changes the stored files. If that isn't possible, the next start gets the changes from the server again.</summary>
    private static void TryChange(Action change)
    {
        try
        {
            change();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"What is different on this server can't be kept: {error.Message}");
        }
    }

    private static ServerContent? TryRead(Func<ServerContent> read)
    {
        try
        {
            return read();
        }
        catch (Exception error) // the content can be anything
        {
            Log.Warning($"What is different on this server can't be used: {error.Message}");
            return null;
        }
    }
}
