namespace Server.Store;

/// <summary>Who meets whom in the leagues of heroes and in events. Whoever asks reads one table, however many people there are.</summary>
public interface ISeats
{
    Seat[] Read(SeatTable table);

    /// <summary>The table at which the next one who comes takes a place.</summary>
    /// <param name="places">How many people sit at a table.</param>
    SeatTable FindFree(int week, int subject, int league, int places);

    /// <summary>Gives somebody a place. Whoever sits in this league already, since their call has begun anew, stays there.</summary>
    /// <param name="places">How many people sit at a table.</param>
    SeatTable Join(int week, int subject, int league, int places, Seat seat);

    /// <summary>Changes the place of somebody who has sat there before, and has other tokens now.</summary>
    void Take(SeatTable table, Seat seat);

    void Leave(SeatTable table, long person);

    /// <summary>Frees all places of somebody who has left.</summary>
    void Forget(long person);
}

/// <summary>
/// A table at which some heroes of the same kind meet for a week, or people who take part in an event. When it is full, the next one opens.
/// </summary>
/// <param name="subject">The kind of hero, or the number of the event.</param>
/// <param name="league">The league, from 0.</param>
/// <param name="number">The number of the table in its league, from 0.</param>
public readonly record struct SeatTable(int week, int subject, int league, int number);

/// <summary>Somebody's place at a table, and how others see them there.</summary>
/// <param name="since">When they have got the last of their tokens, in milliseconds since 1970.</param>
/// <param name="rating">The highest rating of the season, which decides about their league.</param>
/// <param name="hasRisen">Whether they have come up from a lower league since the week began.</param>
public sealed record Seat(long person, int tokens, long since, string name, int avatar, int border, int rating, bool hasRisen = false);
