using System.Security.Cryptography;
using System.Text;
using KX;
using VL2.Managers;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>
/// Recognises a server whose address has changed, so that the player keeps their account on it. In a home network, the addresses of computers change
/// from time to time. Any server can claim to be a known one, so the server has to prove its identity.
/// </summary>
public static class ServerIdentity
{
    internal const string FormerKey = "Server.Former";

    private const string FirstAddressKey = "Server.First.";

    /// <summary>Stands for the server that comes with the game, whatever its port is.</summary>
    private static readonly Uri home = new("http://localhost");

    /// <summary>Other people's servers that the player has left, the latest at the end. Only a limited number is kept.</summary>
    private static Uri[] former => [.. PlayerPrefs.GetString(FormerKey, "").Split('\n').Select(ChosenServer.Read).OfType<Uri>()];

    /// <summary>
    /// Returns the address at which the player has first used a server. It stays the same when the server's address changes, so it is used in the
    /// keys of stored data.
    /// </summary>
    /// <param name="server">The server; null for the one that comes with the game.</param>
    public static string GetFirstAddress(Uri? server)
        => server == null ? ChosenServer.OwnName : PlayerPrefs.GetString(FirstAddressKey + server.Authority, server.Authority);

    /// <summary>Returns a key for a player in stored data. Players with the same id on different servers have different keys.</summary>
    /// <param name="userId">The player's id; 0 if it isn't known yet.</param>
    public static string NameOf(long userId)
        => userId != 0 && UsersManager.context.server is { IsLoopback: false } server ? $"{userId}.{GetFirstAddress(server)}" : $"{userId}";

    /// <summary>
    /// Whether the player has this id only on the current server, as far as this machine knows. On the player's own server, the result is always
    /// false.
    /// </summary>
    public static bool IsOnlyHere(long userId)
    {
        var here = UsersManager.context.server;
        return Array.TrueForAll([home, .. former], other => other == here || ResponseCache.FindPlayer(other) != userId);
    }

    /// <summary>Returns the other people's servers that the player has left, the latest first.</summary>
    /// <param name="current">A server to leave out, also at its former addresses.</param>
    public static IEnumerable<Uri> FindFormer(Uri? current)
        => former.Where(server => GetFirstAddress(server) != GetFirstAddress(current)).Reverse();

    /// <summary>Remembers a server that the player has used, so that it can be recognised later at another address.</summary>
    public static void Keep(Uri server)
    {
        if (!ResponseCache.Has(server)) return;
        var others = former.Where(other => GetFirstAddress(other) != GetFirstAddress(server)).TakeLast(AccountProofRequestTO.MostNumbers - 1);
        PlayerPrefs.SetString(FormerKey, string.Join('\n', others.Append(server)));
    }

    /// <summary>
    /// Replaces an address with the server's HTTPS address if the player has used that before. A typed address or a link can lack the "https", and
    /// the player's secret would then be readable in the network.
    /// </summary>
    public static Uri Secure(Uri server)
    {
        Uri?[] known = [ChosenServer.address, ChosenServer.lastAddress, .. former];
        return Array.Find(known, address => address?.Scheme == "https" && address.Authority == server.Authority) ?? server;
    }

    /// <summary>Finds out whether the player has used this server at another address. If so, they keep their account on it.</summary>
    /// <param name="callback">
    /// Called with null if the player may sign in now, and otherwise with an error. Signing in despite an error could create a second account on the
    /// server.
    /// </param>
    public static void Recognize(Uri server, Action<Error?> callback)
    {
        var candidates = IsKnown(server) ? [] : Array.FindAll(former, ResponseCache.Has);
        if (candidates.Length == 0)
        {
            callback(null);
            return;
        }
        var request = new AccountProofRequestTO
        {
            userIds = [.. candidates.Select(candidate => ResponseCache.FindPlayer(candidate)!.Value)],
            question = DeviceSecret.Make(),
            address = server.GetLeftPart(UriPartial.Authority),
        };
        NetworkManager.RequestAccountProof(request, response =>
        {
            if (Array.Find(candidates, candidate => IsProven(candidate, request, response.data?.proofs ?? [])) is { } same)
                PlayerPrefs.SetString(FirstAddressKey + server.Authority, GetFirstAddress(same));
            callback(response.error is { code: ErrorCode.NOT_IMPLEMENTED } ? null : response.error); // older servers can't prove their identity
        });
    }

    private static bool IsKnown(Uri server) => ResponseCache.Has(server) || PlayerPrefs.HasKey(FirstAddressKey + server.Authority);

    private static bool IsProven(Uri candidate, AccountProofRequestTO request, string[] proofs)
    {
        var hash = SecretHash.Of(DeviceSecret.Get(candidate));
        string[] ways = [candidate.GetLeftPart(UriPartial.Authority), AccountProof.AnyWay];
        return Array.Exists(ways, way => Array.Exists(proofs, proof => AreSame(proof, AccountProof.Make(hash, way, request))));
    }

    /// <summary>
    /// Compares two proofs. This takes equally long however many characters match, so that nobody can guess the right proof character by character.
    /// </summary>
    private static bool AreSame(string? proof, string right)
        => CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(proof ?? ""), Encoding.UTF8.GetBytes(right));
}
