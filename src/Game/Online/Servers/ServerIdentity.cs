using System.Security.Cryptography;
using System.Text;
using KX;
using VL2.Managers;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>
/// Finds out whether the player has used a server before. In a home network the addresses of computers change from time to time, and players should
/// find their progress again. Any server can claim to be a known one, but only the real one can prove it. No other server ever gets the player's
/// secret for it.
/// </summary>
public static class ServerIdentity
{
    private const string FirstAddressKey = "Server.First.", FormerKey = "Server.Former";

    /// <summary>The server that comes with the game, at any port.</summary>
    private static readonly Uri home = new("http://localhost");

    /// <summary>All servers that the player has used, each once and with its last address. The one that they have left last is at the end.</summary>
    private static Uri[] former => [.. PlayerPrefs.GetString(FormerKey, "").Split('\n').Select(ChosenServer.Read).OfType<Uri>()];

    /// <summary>
    /// The address at which the player has used a server for the first time. The game uses it as a key for everything that belongs to that server.
    /// </summary>
    /// <param name="server">The server; null for the one that comes with the game.</param>
    public static string GetFirstAddress(Uri? server)
        => server == null ? ChosenServer.OwnName : PlayerPrefs.GetString(FirstAddressKey + server.Authority, server.Authority);

    /// <summary>
    /// A key for the player in stored data, which is unique across servers: one server can give the player an id that another person has elsewhere.
    /// </summary>
    /// <param name="person">The player's id; 0 as long as no server knows them.</param>
    public static string NameOf(long person)
        => person != 0 && UsersManager.context.server is { IsLoopback: false } server ? $"{person}.{GetFirstAddress(server)}" : $"{person}";

    /// <summary>Whether the player has this id on no other server that they have used.</summary>
    public static bool IsOnlyHere(long person)
    {
        var here = UsersManager.context.server;
        return Array.TrueForAll([home, .. former], other => other == here || StoredAnswers.FindPlayer(other) != person);
    }

    /// <summary>Remembers a server that the player leaves, since it may have another address later.</summary>
    public static void Keep(Uri server)
    {
        if (!StoredAnswers.Has(server)) return;
        var others = former.Where(other => GetFirstAddress(other) != GetFirstAddress(server)).TakeLast(AccountProofRequestTO.MostNumbers - 1);
        PlayerPrefs.SetString(FormerKey, string.Join('\n', others.Append(server)));
    }

    /// <summary>
    /// Adds the encryption with which the player knows a server. Typed addresses and links can lack it, and then the player's secret would be
    /// readable on its way.
    /// </summary>
    public static Uri Secure(Uri server)
    {
        Uri?[] known = [ChosenServer.address, ChosenServer.lastAddress, .. former];
        return Array.Find(known, address => address?.Scheme == "https" && address.Authority == server.Authority) ?? server;
    }

    /// <summary>Finds out whether the player has used this server at another address. If so, they keep their account there.</summary>
    /// <param name="callback">
    /// Called with null when that is clear, or with the reason why it isn't. Signing in without knowing would create a new account, which would stay.
    /// </param>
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

    /// <summary>Compares two proofs. This takes the same time for all wrong ones, so that nobody can find the right one bit by bit.</summary>
    private static bool AreSame(string? proof, string right)
        => CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(proof ?? ""), Encoding.UTF8.GetBytes(right));
}
