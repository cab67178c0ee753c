namespace Server.Battles;

/// <summary>Where the server itself plays matches of one kind.</summary>
internal sealed class MatchWorkshops(int places)
{
    /// <summary>Where computer players load their matches, and think.</summary>
    public readonly Workshop computerPlayers = new(places);

    /// <summary>Where matches are played again.</summary>
    public readonly Workshop referees = new(places / 2);
}
