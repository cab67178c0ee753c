namespace Server.People;

/// <summary>What a hero has reached in this week's league, and the table at which the hero competes.</summary>
public sealed class HeroLeagueProgress
{
    public int week;

    /// <summary>The league in which the hero plays, from 0.</summary>
    public int league;
    public int table;
    public int tokens;

    /// <summary>When the last tokens came, in milliseconds since 1970.</summary>
    public long since;
    public int wins;

    /// <summary>Whether the hero was promoted from a lower league since the week began.</summary>
    public bool hasRisen;
}

/// <summary>The result of a week for a hero. The prize waits until the player takes it.</summary>
public sealed class LeagueEnd
{
    public int week;
    public int league;
    public int place;
    public int tokens;
}
