using VL2.ServerApi;

namespace Server.Accounts;

/// <summary>Limits how often somebody may guess: ten times, then once a minute.</summary>
internal sealed class Tries(Clock clock)
{
    private const long Minute = 60_000, AtOnce = 10;
    private const int Many = 10_000;

    /// <summary>When each has all their tries again.</summary>
    private readonly Dictionary<string, long> recovered = [];

    /// <exception cref="Refusal">They have none left.</exception>
    public void Take(string who)
    {
        lock (recovered)
        {
            var now = clock.Now();
            var time = Math.Max(now, recovered.GetValueOrDefault(who)) + Minute;
            if (time > now + AtOnce * Minute)
                throw new Refusal(ErrorCode.WRONG_AUTH, "Too many wrong passwords: try again in a minute", "TooManyTries");
            if (recovered.Count > Many)
                foreach (var (other, end) in recovered)
                    if (end <= now) recovered.Remove(other);
            recovered[who] = time;
        }
    }

    /// <summary>After a right one.</summary>
    public void GiveBack(string who)
    {
        lock (recovered)
            if (recovered.TryGetValue(who, out var time)) recovered[who] = time - Minute;
    }
}
