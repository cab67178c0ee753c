using System.Security.Cryptography;
using System.Text;
using KX;
using VL2.Managers;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>
/// Finds out whether a server is one on which the player has been. In a home network computers get new addresses from time to time, and friends
/// shall find there what they have won. Anybody can say that their server is one of those, but only the true one can prove it. No other ever hears
/// the secret by which the player is known there.
/// </summary>
public static class ServerIdentity
{
    private const string FirstAddressKey = "Server.First.", FormerKey = "Server.Former";

    /// <summary>The server that comes with the game, whatever its port.</summary>
    private static readonly Uri home = new("http://localhost");

    /// <summary>All servers on which the player has been, each once and with its last address. The one that they have left last comes last.</summary>
    private static Uri[] former => [.. PlayerPrefs.GetString(FormerKey, "").Split('\n').Select(ChosenServer.Read).OfType<Uri>()];

    /// <summary>The address by which a server has got to know the player. The game remembers by it what counts only there.</summary>
    /// <param name="server">The server; null for the one that comes with the game.</param>
    public static string GetFirstAddress(Uri? server)
        => server == null ? ChosenServer.OwnName : PlayerPrefs.GetString(FirstAddressKey + server.Authority, server.Authority);

    /// <summary>
    /// A name for the player under which the game remembers what belongs to them, and to nobody on another server: each can call them by the number
    /// that somebody else has elsewhere.
    /// </summary>
    /// <param name="person">The player's number; 0 as long as no server knows them.</param>
    public static string NameOf(long person)
        => person != 0 && UsersManager.context.server is { IsLoopback: false } server ? $"{person}.{GetFirstAddress(server)}" : $"{person}";

    /// <summary>Whether no other server where the player has been calls them by this number.</summary>
    public static bool IsOnlyHere(long person)
    {
        var here = UsersManager.context.server;
        return Array.TrueForAll([home, .. former], other => other == here || StoredAnswers.FindPlayer(other) != person);
    }

    /// <summary>Remembers a server that the player leaves, since they may find it again at another address.</summary>
    public static void Keep(Uri server)
    {
        if (!StoredAnswers.Has(server)) return;
        var others = former.Where(other => GetFirstAddress(other) != GetFirstAddress(server)).TakeLast(AccountProofRequestTO.MostNumbers - 1);
        PlayerPrefs.SetString(FormerKey, string.Join('\n', others.Append(server)));
    }

    /// <summary>
    /// Adds the encryption by which the player knows a server. Whoever writes an address, or a link, can leave it out, and then all could read on
    /// the way what opens their account there.
    /// </summary>
    public static Uri Secure(Uri server)
    {
        Uri?[] known = [ChosenServer.address, ChosenServer.lastAddress, .. former];
        return Array.Find(known, address => address?.Scheme == "https" && address.Authority == server.Authority) ?? server;
    }

    /// <summary>
    /// Finds out whether the player has been on this server when it had another address. If so, they are themselves there from now on.
    /// </summary>
    /// <param name="callback">Called when that is clear, or with the reason why it isn't: whoever was a stranger there once would stay one.</param>
    public static void Recognize(Uri server, Action<Error?> callback)
    {
        var candidates = IsKnown(server) ? [] : Array.FindAll(former, StoredAnswers.Has);
        if (candidates.Length == 0)
        {
            callback(null);
            return;
        }
        var request = new AccountProofRequestTO
        {
            userIds = [.. candidates.Select(candidate => StoredAnswers.FindPlayer(candidate)!.Value)],
            question = DeviceSecret.Make(),
            address = server.GetLeftPart(UriPartial.Authority),
        };
        NetworkManager.ProveAccount(request, answer =>
        {
            if (Array.Find(candidates, candidate => IsProven(candidate, request, answer.data?.proofs ?? [])) is { } same)
                PlayerPrefs.SetString(FirstAddressKey + server.Authority, GetFirstAddress(same));
            callback(answer.error is { code: ErrorCode.NOT_IMPLEMENTED } ? null : answer.error); // older servers can't prove anything
        });
    }

    private static bool IsKnown(Uri server) => StoredAnswers.Has(server) || PlayerPrefs.HasKey(FirstAddressKey + server.Authority);

    private static bool IsProven(Uri candidate, AccountProofRequestTO request, string[] proofs)
    {
        var hash = SecretHash.Of(DeviceSecret.Get(candidate));
        string[] ways = [candidate.GetLeftPart(UriPartial.Authority), AccountProof.AnyWay];
        return Array.Exists(ways, way => Array.Exists(proofs, proof => AreSame(proof, AccountProof.Make(hash, way, request))));
    }

    /// <summary>Compares two proofs. That takes equally long for all wrong ones, so that nobody finds the right one bit by bit.</summary>
    private static bool AreSame(string? proof, string right)
        => CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(proof ?? ""), Encoding.UTF8.GetBytes(right));
}
