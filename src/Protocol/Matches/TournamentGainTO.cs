namespace VL2.ServerApi;

/// <summary>What a battle has changed for the player in the tournament of its day.</summary>
public sealed class TournamentGainTO : ModelTO
{
    /// <summary>What it was worth, also if better ones count.</summary>
    public int score;

    /// <summary>The player's place, from 1, and what they had; both are 0 before their first battle of the day.</summary>
    public int placeBefore;
    public int pointsBefore;

    /// <summary>Everybody at the player's table, as it is now.</summary>
    public DailyTournamentTO.UserScoreTO[]? people;
}
