using System.Globalization;
using KX;
using VL2.Managers;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>
/// Answers that outlast the program, for times without a server. Of each server only those are kept that were for whoever has signed in there last,
/// and of each call only the last one.
/// </summary>
public sealed class StoredAnswers
{
    private const int LongestText = 500_000;

    // The server's name, which is made before an answer can name other hosts.
    private readonly string server = NameOf(Uri.TryCreate(UsersManager.context.hostAuthHttp, UriKind.Absolute, out var address) ? address : null);

    private string playerKey => KeyOfPlayer(server);

    /// <summary>Whether the player has been on a server, so that there is something with which to play on without it.</summary>
    public static bool Has(Uri server) => FindPlayer(server) != null;

    /// <summary>The number of whoever has signed in on a server last.</summary>
    public static long? FindPlayer(Uri server)
        => long.TryParse(PlayerPrefs.GetString(KeyOfPlayer(NameOf(server)), null), CultureInfo.InvariantCulture, out var id) ? id : null;

    /// <summary>
    /// Keeps answers from now on for whoever has signed in. Without a server nobody else can play. A server that gives the player ever new numbers
    /// doesn't fill the disk by that.
    /// </summary>
    public void SetPlayer(long userId)
    {
        var former = PlayerPrefs.GetString(playerKey, "");
        if (former != "" && former != $"{userId}") PlayerPrefs.DeleteBelow(StartOfKeys(former));
        PlayerPrefs.SetString(playerKey, $"{userId}");
    }

    /// <summary>Forgets whoever has been here, so that the next one finds nothing of them, also without the server.</summary>
    public void ForgetPlayer()
    {
        PlayerPrefs.DeleteBelow(StartOfKeys(PlayerPrefs.GetString(playerKey, "")));
        PlayerPrefs.DeleteKey(playerKey);
    }

    /// <summary>Keeps an answer, but none that is longer than any sound one: each start of the game would read it, also on other servers.</summary>
    public void Keep(Call call, string request, Reply reply)
    {
        if (reply.text?.Length <= LongestText) PlayerPrefs.SetString(KeyOf(call), $"{reply.tag}\n{request}\n{reply.text}");
        else PlayerPrefs.DeleteKey(KeyOf(call));
    }

    /// <summary>The last answer to a request; null if it was to another request.</summary>
    public Reply? Find(Call call, string request)
        => PlayerPrefs.GetString(KeyOf(call), "").Split('\n', 3) is [var tag, var asked, var text] && asked == request
            ? new(text, tag) { isKept = true } : null;

    public void Drop(Call call) => PlayerPrefs.DeleteKey(KeyOf(call));

    private static string KeyOfPlayer(string server) => $"OfflineManager.Player.{server}";

    /// <summary>The name of a server in the keys of its answers. The one in the game's own process may listen at another place each time.</summary>
    private static string NameOf(Uri? server) => server is { IsLoopback: false } ? server.Authority : ChosenServer.OwnName;

    private string KeyOf(Call call) => StartOfKeys(PlayerPrefs.GetString(playerKey, "")) + call.path;

    private string StartOfKeys(string player) => $"OfflineManager.Data.{server}.{player}.";
}
