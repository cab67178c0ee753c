using System.Security.Cryptography;
using KX.Engine;
using VL2.ServerApi;

namespace Server.Accounts;

/// <summary>
/// Short codes by which people are fetched to another machine. Only the latest of each person holds, for a few minutes and for one machine, and none
/// outlasts the server.
/// </summary>
internal sealed class MovingCodes(TimeProvider clock)
{
    private const long Lifetime = Constants.PinLifetime * 1000L;

    /// <summary>The signs of codes. Each looks only like itself, and whoever has Russian keys finds the letters as well.</summary>
    private const string Signs = "0123456789ACEHKMPTXY";

    /// <summary>What people read or write instead, and the signs that they mean.</summary>
    private const string Alike = "OILZSGBАСЕНКМРТХУОЗВ", Meant = "0112568ACEHKMPTXY038";

    private readonly Dictionary<string, Entry> codes = [];

    /// <summary>Whether somebody from another machine can still come with a code.</summary>
    public bool keepDoorOpen
    {
        get
        {
            lock (codes) return codes.Values.Any(entry => entry.opensDoor && Holds(entry));
        }
    }

    /// <param name="opensDoor">
    /// Whether it lets others into a server that is closed to them. Friends who are there can't keep it open with codes of their own.
    /// </param>
    public string Make(long person, bool opensDoor)
    {
        lock (codes)
        {
            foreach (var (old, entry) in codes)
                if (entry.person == person || !Holds(entry)) codes.Remove(old);
            string code;
            do code = RandomNumberGenerator.GetString(Signs, Constants.PinLength);
            while (!codes.TryAdd(code, new(person, RandomNumberGenerator.GetHexString(32), clock.GetDate() + Lifetime, opensDoor)));
            return code;
        }
    }

    /// <summary>What stands behind a code. None for one that somebody has used.</summary>
    public Entry? Find(string code)
    {
        lock (codes) return codes.TryGetValue(Tidy(code), out var entry) && entry.user == null && Holds(entry) ? entry : null;
    }

    /// <summary>
    /// The person whom a code fetches. It was shown on a screen, so only the first who uses it gets there; but the answer to them can get lost, and
    /// then they come again.
    /// </summary>
    /// <param name="user">The key of whoever uses it.</param>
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

    /// <summary>The person whom a code fetches. To ask doesn't use it up: the answer can get lost, and then somebody asks again.</summary>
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

    /// <summary>Whether a code can still be used. One that would hold for longer than any other was made before the clock was set back.</summary>
    private bool Holds(Entry entry) => entry.end - clock.GetDate() is > 0 and <= Lifetime;

    private static string Tidy(string code)
        => string.Concat(code.ToUpperInvariant().Where(char.IsLetterOrDigit)
            .Select(sign => Alike.IndexOf(sign) is >= 0 and var place ? Meant[place] : sign));

    /// <param name="ticket">A long number that nobody can guess.</param>
    /// <param name="end">When the code ends, in milliseconds since 1970.</param>
    internal sealed record Entry(long person, string ticket, long end, bool opensDoor)
    {
        /// <summary>The key of whoever has used it.</summary>
        public string? user { get; init; }
    }
}
