using System.Security.Cryptography;
using KX.Engine;
using VL2.ServerApi;

namespace Server.Accounts;

/// <summary>Short codes by which players move to another machine. Only the latest code of each player is valid, for a few minutes.</summary>
internal sealed class TransferCodes(TimeProvider clock)
{
    private const long Lifetime = Constants.PinLifetime * 1000L;

    /// <summary>The characters of codes. None is easily confused with another, and each letter has a Russian letter that looks the same.</summary>
    private const string Characters = "0123456789ACEHKMPTXY";

    /// <summary>Characters that players type by mistake, and the intended ones in the same order.</summary>
    private const string Mistyped = "OILZSGBАСЕНКМРТХУОЗВ", Intended = "0112568ACEHKMPTXY038";

    private readonly Dictionary<string, Entry> codes = [];

    /// <summary>Whether a valid code opens this server to a client on another machine.</summary>
    public bool keepServerOpen
    {
        get
        {
            lock (codes) return codes.Values.Any(entry => entry.opensDoor && Holds(entry));
        }
    }

    /// <param name="opensDoor">
    /// Whether a server that runs inside a game is open to other machines while the code is valid. False for players from other machines, since they
    /// could otherwise keep the server open.
    /// </param>
    public string Make(long person, bool opensDoor)
    {
        lock (codes)
        {
            foreach (var (old, entry) in codes)
                if (entry.person == person || !Holds(entry)) codes.Remove(old);
            string code;
            do code = RandomNumberGenerator.GetString(Characters, Constants.PinLength);
            while (!codes.TryAdd(code, new(person, RandomNumberGenerator.GetHexString(32), clock.GetUnixTime() + Lifetime, opensDoor)));
            return code;
        }
    }

    /// <summary>Returns the entry of a code, or null if it is invalid or used.</summary>
    public Entry? Find(string code)
    {
        lock (codes) return codes.TryGetValue(Normalize(code), out var entry) && entry.user == null && Holds(entry) ? entry : null;
    }

    /// <summary>
    /// Uses up the code of this ticket and returns its player. Only one client can use a code, since others may have seen it on the screen. That
    /// client can repeat the call, since the answer may have been lost.
    /// </summary>
    /// <param name="user">The key of the client that uses the code.</param>
    public long? Use(string? ticket, string user)
    {
        lock (codes)
            foreach (var (code, entry) in codes)
                if (entry.ticket == ticket && Holds(entry) && (entry.user ?? user) == user)
                {
                    codes[code] = entry with { user = user };
                    return entry.person;
                }
        return null;
    }

    /// <summary>
    /// Returns the player of a code; null if it is invalid or used. The code stays valid, so that another server can repeat its request.
    /// </summary>
    public long? FindOwner(string? ticket)
    {
        lock (codes) return codes.Values.FirstOrDefault(entry => entry.ticket == ticket && entry.user == null && Holds(entry))?.person;
    }

    public void End(long person)
    {
        lock (codes)
            foreach (var (code, entry) in codes)
                if (entry.person == person) codes.Remove(code);
    }

    /// <summary>Whether a code is still valid. If the clock was set back, codes with more than the full lifetime left are invalid.</summary>
    private bool Holds(Entry entry) => entry.end - clock.GetUnixTime() is > 0 and <= Lifetime;

    private static string Normalize(string code)
        => string.Concat(code.ToUpperInvariant().Where(char.IsLetterOrDigit)
            .Select(character => Mistyped.IndexOf(character) is >= 0 and var place ? Intended[place] : character));

    /// <param name="ticket">A long random text that a client gets in exchange for the code, and needs for its further calls.</param>
    /// <param name="end">When the code expires, in milliseconds since 1970.</param>
    internal sealed record Entry(long person, string ticket, long end, bool opensDoor)
    {
        /// <summary>The key of the client that has used the code; null if none has.</summary>
        public string? user { get; init; }
    }
}
