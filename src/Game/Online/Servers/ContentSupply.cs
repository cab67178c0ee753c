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
    /// <summary>The game has just begun anew with it. Once is enough, whatever the server says now.</summary>
    private static bool isNew;

    /// <summary>A server could have thought out something that takes for ever.</summary>
    private static readonly TimeSpan longestLook = TimeSpan.FromSeconds(60);

    /// <summary>No server has an address with a space, so none can put anything in the place of the own one's.</summary>
    private static string file => Path.Combine(DataFolder.Path, "Servers",
        (ChosenServer.address is { } server ? Uri.EscapeDataString(server.Authority) : "own server") + ".zip");

    /// <summary>Before the game reads its content: takes what was different on the chosen server the last time.</summary>
    public static void Begin()
    {
        var kept = File.Exists(file) ? TryRead(() => ServerContent.Read(File.ReadAllBytes(file), file)) : null;
        if (kept?.mark == ServerContent.inGame?.mark) return;
        ServerContent.inGame = kept;
        Localization.Load(ContentFolder.Of("texts"), Localization.language, kept);
    }

    /// <summary>If something else is different now, the game begins anew with that, and this never ends.</summary>
    /// <param name="mark">That of the server; null if all is as usual there.</param>
    public static IEnumerator Follow(string? mark)
    {
        var wasNew = isNew;
        isNew = false;
        if (wasNew || mark == ServerContent.inGame?.mark) yield break;
        if (mark == null) File.Delete(file);
        else
        {
            var question = new AsyncRequestOperation<ResponseData<ContentResponseTO>>(NetworkManager.GetContent);
            yield return question.WaitActive();
            if (question.answer.data?.pack is not { } pack) yield break;
            var place = file;
            using var patience = new CancellationTokenSource(longestLook);
            var look = new AsyncRequestOperation<ServerContent?>(
                Task.Run(() => TryRead(() => Keep(pack, mark, place, patience.Token))).WaitAsync(patience.Token));
            while (!look.IsDone) yield return null;
            if (look.Error != null || look.answer == null) yield break;
        }
        if (WindowSystem.IsOpen<MatchScreen>()) yield break; // nobody loses a match over it: the next start has it
        isNew = true;
        GameManager.FullRestart();
        while (true) yield return null;
    }

    /// <summary>Looks at everything itself before the game relies on it.</summary>
    /// <param name="end">What takes longer isn't kept either: each start would take as long.</param>
    private static ServerContent Keep(string text, string mark, string place, CancellationToken end)
    {
        var pack = Convert.FromBase64String(text);
        var content = ServerContent.Read(pack, "server");
        if (content.mark != mark) throw new InvalidDataException("It isn't what the server has named");
        ServerContentCheck.Run(content);
        end.ThrowIfCancellationRequested();
        Directory.CreateDirectory(Path.GetDirectoryName(place)!);
        SafeFile.Write(place, pack);
        return content;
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
