namespace Server.People;

/// <summary>Where somebody stands in a contest of an event. The table says the same to others.</summary>
public sealed class ContestPlace
{
    /// <summary>Of the tournament, from 1; 0 for the race that lasts as long as the event.</summary>
    public int day;
    public int league;
    public int table;
    public int points;

    /// <summary>When the last of them came, in milliseconds since 1970.</summary>
    public long since;

    /// <summary>What each battle of the tournament's day has brought.</summary>
    public List<int> scores = [];

    /// <summary>Nobody's place changes any more.</summary>
    public bool isOver;
}

/// <summary>How a contest has ended for somebody. The prize waits until they take it.</summary>
public sealed class ContestEnd
{
    /// <summary>Of the event, and the first day on which that was there.</summary>
    public int number;
    public int firstDay;
    public required ContestPlace seat;

    /// <summary>From 1.</summary>
    public int place;
}
