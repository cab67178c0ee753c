namespace Server.Store;

/// <summary>Who meets whom in the leagues of heroes and in events. Whoever asks reads one table, however many people there are.</summary>
/// <param name="file">":memory:" for one that ends with the server.</param>
public sealed class Seats(string file) : IDisposable
{
    /// <summary>Who has been away for longer has met only those who aren't people.</summary>
    private const int WeeksKept = 5;

    private readonly RenewedFile<SeatFile> seats = new(file, isNew => new(file, isNew));
    private int latest;

    public Seat[] Read(LeagueTable table) => seats.Use(file => file.Read(table));

    /// <summary>The table at which the next one who comes takes a place.</summary>
    /// <param name="places">So many people sit at a table.</param>
    public LeagueTable FindFree(int week, int subject, int league, int places)
        => new(week, subject, league, seats.Use(file => file.FindFree(week, subject, league, places)));

    /// <inheritdoc cref="FindFree"/>
    public LeagueTable Join(int week, int subject, int league, int places, Seat seat) => seats.Use(file =>
    {
        if (week > latest) file.ForgetBefore((latest = week) - WeeksKept);
        var table = new LeagueTable(week, subject, league, file.FindFree(week, subject, league, places));
        file.Take(table, seat);
        return table;
    });

    /// <summary>For who has sat there before, and has other tokens now.</summary>
    public void Take(LeagueTable table, Seat seat) => seats.Do(file => file.Take(table, seat));

    public void Leave(LeagueTable table, long person) => seats.Do(file => file.Leave(table, person));

    /// <summary>The person has left.</summary>
    public void Forget(long person) => seats.Do(file => file.Forget(person));

    public void Dispose() => seats.Dispose();
}
