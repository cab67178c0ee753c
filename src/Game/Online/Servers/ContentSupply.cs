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
/// Fetches what the owner of the player's server has changed of the game. It is kept, so that the next start has it from the beginning; on other
/// servers all is as usual.
/// </summary>
public static class ContentSupply
{
    /// <summary>
    /// The content with which the game has just begun anew, and its file, which can't be written everywhere. Once is enough, whatever the server says
    /// now.
    /// </summary>
    private static (string file, ServerContent? content)? latest;

    /// <summary>How long the game looks at new content. A server could have thought out something that takes for ever.</summary>
    private static readonly TimeSpan longestLook = TimeSpan.FromSeconds(60);

    /// <summary>
    /// The file with what is different on the chosen server. No server has an address with a space, so none can put anything in the place of the
    /// own one's.
    /// </summary>
    private static string file => Path.Combine(DataFolder.Path, "Servers",
        (ChosenServer.address is { } server ? Uri.EscapeDataString(server.Authority) : "own server") + ".zip");

    /// <summary>Takes what was different on the chosen server the last time, before the game reads its content.</summary>
    public static void Begin()
    {
        var kept = latest is { } told && told.file == file ? told.content
            : File.Exists(file) ? TryRead(() => ServerContent.Read(File.ReadAllBytes(file), file)) : null;
        if (kept?.mark == ServerContent.inGame?.mark) return;
        ServerContent.inGame = kept;
        Localization.Load(ContentFolder.Of("texts"), Localization.language, kept);
    }

    /// <summary>Fetches what is different now. If that has changed, the game begins anew with it, and this routine never ends.</summary>
    /// <param name="mark">The mark of the server's content; null if all is as usual there.</param>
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
        if (WindowSystem.IsOpen<MatchScreen>()) yield break; // nobody loses a match over it: the next start has it
        latest = (place, content);
        GameManager.FullRestart();
        while (true) yield return null;
    }

    /// <summary>Keeps new content, after a look at all of it: the game relies on nothing that it hasn't seen itself.</summary>
    /// <param name="end">Ends the look. What takes longer isn't kept either, as each start would take as long.</param>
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

    /// <summary>Changes what the next start finds. Where nothing can be saved, that one hears of it from the server.</summary>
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
        catch (Exception error) // whatever a server has thought out
        {
            Log.Warning($"What is different on this server can't be used: {error.Message}");
            return null;
        }
    }
}
