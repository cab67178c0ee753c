namespace Server.Store;

/// <summary>
/// Stores who competes with whom in the leagues of heroes and in events. Players are divided into tables, so that a ranking only needs the few seats
/// of one table.
/// </summary>
public interface IContestStore
{
    ContestSeat[] Read(ContestGroup table);

    /// <summary>The table that the next player joins.</summary>
    /// <param name="places">The number of seats at a table.</param>
    ContestGroup FindFree(int week, int subject, int league, int places);

    /// <summary>Gives a player a seat. If they already have one in this league, they stay at their table.</summary>
    /// <param name="places">The number of seats at a table.</param>
    ContestGroup Join(int week, int subject, int league, int places, ContestSeat seat);

    /// <summary>Updates the seat of a player whose tokens have changed.</summary>
    void Take(ContestGroup table, ContestSeat seat);

    void Leave(ContestGroup table, long person);

    /// <summary>Frees all seats of a player.</summary>
    void DeletePlayer(long person);
}

/// <summary>A table at which players compete with the same hero for a week, or in an event. When it is full, the next one opens.</summary>
/// <param name="subject">The number of the hero, or of the event.</param>
/// <param name="league">The league, from 0. In tournaments, it also contains the day.</param>
/// <param name="number">The number of the table in its league, from 0.</param>
public readonly record struct ContestGroup(int week, int subject, int league, int number);

/// <summary>A player's seat at a table, with everything that the others at the table see of them.</summary>
/// <param name="since">When they last got tokens, in milliseconds since 1970.</param>
/// <param name="rating">Their highest rating of the season.</param>
/// <param name="hasRisen">Whether they were promoted from a lower league since the week began.</param>
public sealed record ContestSeat(long person, int tokens, long since, string name, int avatar, int border, int rating, bool hasRisen = false);
