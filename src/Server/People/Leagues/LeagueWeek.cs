namespace Server.People;

/// <summary>What a hero has collected this week, and against whom. The table says the same to others.</summary>
public sealed class LeagueWeek
{
    public int week;

    /// <summary>The league in which the hero plays, from 0.</summary>
    public int league;
    public int table;
    public int tokens;

    /// <summary>When the last tokens came, in milliseconds since 1970.</summary>
    public long since;
    public int wins;

    /// <summary>The hero has come up from a lower league since the week began.</summary>
    public bool hasRisen;
}

/// <summary>How a week has ended for a hero. The prize waits until somebody takes it.</summary>
public sealed class LeagueEnd
{
    public int week;
    public int league;
    public int place;
    public int tokens;
}
