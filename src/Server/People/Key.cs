using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// The keys by which a person can be found. Each key belongs to a single person. Tokens and the secrets of guests are only stored as hashes.
/// </summary>
public static class Key
{
    private const int Latest = 8;
    private const string Token = "token/", Guest = "guest/", Account = "account/", Place = "place/", Link = "link/";
    private const string Shape = "shape/", FormerName = "former/";

    /// <summary>The range of all keys that are names: they begin with <see cref="Name"/>, and are sorted before <see cref="AfterNames"/>.</summary>
    public const string Name = "name/", AfterNames = "name0";

    public static string OfToken(string? token) => Token + SecretHash.Of(token);

    public static bool IsToken(string key) => key.StartsWith(Token, StringComparison.Ordinal);

    /// <summary>The key of a name. Case doesn't matter.</summary>
    public static string OfName(string name) => Name + name.ToLowerInvariant();

    public static bool IsName(string key) => key.StartsWith(Name, StringComparison.Ordinal);

    /// <summary>The name in a key.</summary>
    public static string GetName(string key) => key[Name.Length..];

    /// <summary>The key of a name's shape. Names that look the same have the same shape.</summary>
    public static string OfShape(string name) => Shape + LookalikeName.Of(name);

    /// <summary>The key that reserves a name for the player who has given it up, until the end of the given week.</summary>
    public static string OfFormerName(string name, int week) => $"{FormerName}{week}/{LookalikeName.Of(name)}";

    public static bool IsFormerName(string key) => key.StartsWith(FormerName, StringComparison.Ordinal);

    /// <summary>Whether a key stands for a player's current name or its shape.</summary>
    public static bool HoldsName(string key) => IsName(key) || key.StartsWith(Shape, StringComparison.Ordinal);

    public static string OfGuest(string secret) => Guest + SecretHash.Of(secret);

    /// <summary>Whether a key identifies one of the machines on which a guest plays.</summary>
    public static bool IsGuest(string key) => key.StartsWith(Guest, StringComparison.Ordinal);

    /// <summary>The hash of the secret in the key of a guest.</summary>
    public static string GetGuest(string key) => key[Guest.Length..];

    public static string OfAccount(string name) => Account + name.Trim().ToLowerInvariant();

    public static bool IsAccount(string key) => key.StartsWith(Account, StringComparison.Ordinal);

    /// <summary>The name by which a player signs in, in lower case.</summary>
    public static string GetAccount(string key) => key[Account.Length..];

    /// <summary>The hash of an account and a network address. It becomes a key of the account's owner when they sign in from this address.</summary>
    public static string OfAddress(string account, string address) => Place + SecretHash.Of($"{account} {address}");

    public static bool IsAddress(string key) => key.StartsWith(Place, StringComparison.Ordinal);

    /// <summary>The key of a player's invitation link.</summary>
    public static string OfLink(string code) => Link + code;

    public static bool IsLink(string key) => key.StartsWith(Link, StringComparison.Ordinal);

    /// <summary>The code in the key of an invitation link.</summary>
    public static string GetLink(string key) => key[Link.Length..];

    /// <summary>Adds a key to those of a person. If the person has too many keys of the same kind, the oldest of them is removed.</summary>
    public static void AddLatest(List<string> keys, string key, Predicate<string> isOfKind)
    {
        keys.Remove(key);
        if (keys.FindAll(isOfKind) is { Count: >= Latest } earlier) keys.Remove(earlier[0]);
        keys.Add(key);
    }
}
