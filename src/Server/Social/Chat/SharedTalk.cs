using Server.Battles;

namespace Server.Social;

/// <summary>
/// Says whose turn it is where everybody talks to everybody, and nobody can read all that they would like to say. The more somebody has wanted to say
/// lately, and all who come from the same address together, the more they leave to others: a hundred accounts of one person silence nobody. As long
/// as nobody else talks they miss nothing.
/// </summary>
internal sealed class SharedTalk(Clock clock)
{
    /// <summary>Lines a second. Nobody reads faster.</summary>
    private const int Fastest = 4;

    /// <summary>In seconds.</summary>
    private const int Lately = 10;

    /// <summary>Of the lines that can come at once, so many are left to those who have said less, and to those who come from elsewhere.</summary>
    private const float ForQuieter = 4, ForOthers = 5;

    private readonly Allowance lines = new(clock.Now, Fastest, atOnce: (int)(1 + ForQuieter + ForOthers));
    private readonly RecentCounts<long> people = new(clock, Lately);
    private readonly RecentCounts<string> addresses = new(clock, Lately);

    /// <summary>Whoever is refused has wanted to say something, too.</summary>
    public bool Take(long person, string address)
    {
        lock (lines)
        {
            // 1 for somebody who says something each second, and for an address from which all lines could come
            var (own, common) = (people.Add(person) / Lately, addresses.Add(address) / (Fastest * Lately));
            return lines.Take(rest: ForQuieter * float.Min(1, own) + ForOthers * float.Min(1, common));
        }
    }
}
