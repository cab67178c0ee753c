namespace Server.Battles.Rules;

/// <summary>So much somebody may say. It's more than people can do with their hands, and too little to disturb others.</summary>
internal sealed class Allowance(MatchClock clock)
{
    /// <summary>Who comes back is told all that has happened.</summary>
    public const int CostOfReturn = 25;

    /// <summary>Thirty commands, and what a client says by itself.</summary>
    private const float PerSecond = 33;
    private const float Most = 100;
    private const int Patience = 1000;

    private float left = Most;
    private long last;
    private int refused;

    /// <summary>Nobody who means well says so much.</summary>
    public bool isFlood => refused > Patience;

    /// <returns>Whether it may be heard.</returns>
    public bool Take(int cost = 1)
    {
        var now = clock.now;
        left = float.Min(Most, left + (now - last) * PerSecond / 1000);
        last = now;
        if (left >= Most) refused = 0;
        if (left < cost)
        {
            refused++;
            return false;
        }
        left -= cost;
        return true;
    }
}
