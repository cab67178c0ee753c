namespace Server.Store;

/// <summary>Who meets whom in the leagues of heroes and in events. Whoever asks reads one table, however many people there are.</summary>
public interface ISeats
{
    Seat[] Read(SeatTable table);

    /// <summary>The table at which the next one who comes takes a place.</summary>
    /// <param name="places">So many people sit at a table.</param>
    SeatTable FindFree(int week, int subject, int league, int places);

    /// <summary>Whoever sits in this league already, since their call has begun anew, stays there.</summary>
    /// <param name="places">So many people sit at a table.</param>
    SeatTable Join(int week, int subject, int league, int places, Seat seat);

    /// <summary>For who has sat there before, and has other tokens now.</summary>
    void Take(SeatTable table, Seat seat);

    void Leave(SeatTable table, long person);

    /// <summary>The person has left.</summary>
    void Forget(long person);
}
