/*
 * Assigns people to weekly tables and stores their seats in a file that is begun anew, without the
 * seats, when damage is found. Calls take turns under that file's lock.
 */
namespace Server.Store;

/// <param name="file">":memory:" for one that ends with the server.</param>
internal sealed class Seats(string file) : ISeats, IDisposable
{
    /// <summary>Who has been away for longer has met only those who aren't people.</summary>
    private const int WeeksKept = 5;

    private readonly RenewedFile<SeatFile> seats = new(file, isNew => new(file, isNew));
    /// <summary>
    /// Starts at 0, so the first join after a start also clears old weeks. Guarded by the lock in
    /// Use.
    /// </summary>
    private int latest;

    public Seat[] Read(SeatTable table) => seats.Use(file => file.Read(table));

    /// <summary>
    /// Reserves nothing: another call may take the place first, whereas Join searches and takes
    /// under one lock.
    /// </summary>
    public SeatTable FindFree(int week, int subject, int league, int places)
        => new(week, subject, league, seats.Use(file => file.FindFree(week, subject, league, places)));

    public SeatTable Join(int week, int subject, int league, int places, Seat seat) => seats.Use(file =>
    {
        // The first join of week 30 calls ForgetBefore(25); further joins for week 30 or earlier
        // skip this.
        if (week > latest) file.ForgetBefore((latest = week) - WeeksKept);
        // Whoever already has a table in this league and week returns to it, so joining twice
        // doesn't seat them at two.
        var number = file.FindTable(seat.person, week, subject, league) ?? file.FindFree(week, subject, league, places);
        var table = new SeatTable(week, subject, league, number);
        file.Take(table, seat);
        return table;
    });

    public void Take(SeatTable table, Seat seat) => seats.Do(file => file.Take(table, seat));

    public void Leave(SeatTable table, long person) => seats.Do(file => file.Leave(table, person));

    public void Forget(long person) => seats.Do(file => file.Forget(person));

    public void Dispose() => seats.Dispose();
}
