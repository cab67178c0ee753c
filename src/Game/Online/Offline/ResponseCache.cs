using System.Globalization;
using KX;
using VL2.Managers;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>
/// Stores the last response to each call on disk, for times without a server. For each server, only the responses for the last player who signed in
/// there are kept.
/// </summary>
public sealed class ResponseCache
{
    private const int LongestText = 500_000;

    // The name of the server in the keys. It is determined only once, because responses can change the server's address later.
    private readonly string server = NameOf(Uri.TryCreate(UsersManager.context.hostAuthHttp, UriKind.Absolute, out var address) ? address : null);

    private string playerKey => KeyOfPlayer(server);

    /// <summary>Whether <see cref="FindPlayer"/> finds a player for this server.</summary>
    public static bool Has(Uri server) => FindPlayer(server) != null;

    /// <summary>
    /// Returns the id of the last player who has signed in on a server from this machine; null if there is none, or if their data was deleted.
    /// </summary>
    public static long? FindPlayer(Uri server)
        => long.TryParse(PlayerPrefs.GetString(KeyOfPlayer(NameOf(server)), null), CultureInfo.InvariantCulture, out var id) ? id : null;

    /// <summary>
    /// Starts to store responses for this player, and deletes those for the previous one. Otherwise, a server could fill the disk by giving the
    /// player new ids again and again.
    /// </summary>
    public void SetPlayer(long userId)
    {
        var former = PlayerPrefs.GetString(playerKey, "");
        if (former != "" && former != $"{userId}") PlayerPrefs.DeleteByPrefix(StartOfKeys(former));
        PlayerPrefs.SetString(playerKey, $"{userId}");
    }

    /// <summary>Deletes the responses for the last player, so that the next player on this machine can't see them.</summary>
    public void ForgetPlayer()
    {
        PlayerPrefs.DeleteByPrefix(StartOfKeys(PlayerPrefs.GetString(playerKey, "")));
        PlayerPrefs.DeleteKey(playerKey);
    }

    /// <summary>
    /// Stores a response, unless it is very long. The game reads all stored responses at each start, so long ones would slow it down.
    /// </summary>
    public void Keep(Call call, string request, Reply reply)
    {
        if (reply.text?.Length <= LongestText) PlayerPrefs.SetString(KeyOf(call), $"{reply.tag}\n{request}\n{reply.text}");
        else PlayerPrefs.DeleteKey(KeyOf(call));
    }

    /// <summary>Returns the stored response to exactly this request; null if there is none.</summary>
    public Reply? Find(Call call, string request)
        => PlayerPrefs.GetString(KeyOf(call), "").Split('\n', 3) is [var tag, var asked, var text] && asked == request
            ? new(text, tag) { isCached = true } : null;

    public void Drop(Call call) => PlayerPrefs.DeleteKey(KeyOf(call));

    private static string KeyOfPlayer(string server) => $"OfflineManager.Player.{server}";

    /// <summary>
    /// The name of a server in the keys of its responses. The player's own server has a fixed name, because its address can change with each start.
    /// </summary>
    private static string NameOf(Uri? server) => server is { IsLoopback: false } ? server.Authority : ChosenServer.OwnName;

    private string KeyOf(Call call) => StartOfKeys(PlayerPrefs.GetString(playerKey, "")) + call.path;

    private string StartOfKeys(string player) => $"OfflineManager.Data.{server}.{player}.";
}
