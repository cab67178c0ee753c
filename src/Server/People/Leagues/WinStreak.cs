using VL2.ServerApi;

namespace Server.People;

/// <summary>A hero's wins in a row. A defeat ends the row, but each row can be kept once.</summary>
public sealed class WinStreak
{
    /// <summary>Shorter rows can't be kept, since a single win is soon repeated.</summary>
    private const int Shortest = 2;

    public int wins;
    public bool wasKept;

    /// <summary>The match that the hero has lost last, and the length of the row of wins that it has ended; 0 if there is no row to keep.</summary>
    public long lostIn;
    public int lost;

    public void Win()
    {
        wins++;
        lost = 0;
    }

    public void Lose(long match)
    {
        lost = wasKept || wins < Shortest ? 0 : wins;
        lostIn = match;
        wins = 0;
        wasKept = false;
    }

    public void Keep(long match)
    {
        if (lost == 0 || match != lostIn)
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "This match has ended no winning streak that can be kept");
        wins = lost;
        lost = 0;
        wasKept = true;
    }
}
