using VL2.ServerApi.Gifts;

namespace VL2.ServerApi;

/// <summary>Where somebody and the hero who led them stood before a match: what it has brought is counted up from there.</summary>
public sealed class StandingTO : ModelTO
{
    public int experience;

    /// <summary>Of all heroes together.</summary>
    public int rating;

    /// <summary>That of the season: the road of the rating goes by it, so a defeat never closes a step.</summary>
    public int bestRating;

    public int passPoints;

    /// <summary>In each event that was there.</summary>
    public ChallengePoint[]? eventPoints;

    /// <summary>On the hero's own road.</summary>
    public int heroPoints;

    /// <summary>None for a hero who doesn't take part in a league this week.</summary>
    public LeagueTO? heroLeague;

    /// <summary>The hero's place in the league of the week.</summary>
    public sealed class LeagueTO : ModelTO
    {
        public int leagueId;

        /// <summary>From 1; 0 as long as there is none.</summary>
        public int position;

        public int tokens;
        public int winStreak;
    }
}
