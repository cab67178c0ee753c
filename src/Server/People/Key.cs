using System.Security.Cryptography;
using System.Text;

namespace Server.People;

/// <summary>What a person can be found by. Each key leads to one person; secrets are kept only as hashes.</summary>
public static class Key
{
    private const string Token = "token/", Name = "name/";

    public static string OfToken(string? token) => Token + Hash(token);

    public static bool IsToken(string key) => key.StartsWith(Token, StringComparison.Ordinal);

    /// <summary>Large and small letters make no difference.</summary>
    public static string OfName(string name) => Name + name.ToLowerInvariant();

    public static bool IsName(string key) => key.StartsWith(Name, StringComparison.Ordinal);

    public static string OfGuest(string secret) => "guest/" + Hash(secret);

    public static string OfAccount(string name) => "account/" + name.Trim().ToLowerInvariant();

    /// <summary>A quick hash is enough for secrets that nobody can guess.</summary>
    private static string Hash(string? secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret ?? "")));
}
