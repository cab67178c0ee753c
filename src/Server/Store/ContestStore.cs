namespace Server.Store;

/// <param name="file">The path of the file; ":memory:" for seats that are lost when the server ends.</param>
internal sealed class ContestStore(string file) : IContestStore, IDisposable
{
    /// <summary>For how many weeks seats are kept. Players who come back later see only computer players at their old table.</summary>
    private const int WeeksKept = 5;

    private readonly RecreatableFile<ContestFile> seats = new(file, isNew => new(file, isNew));
    private int latest;

    public ContestSeat[] Read(ContestGroup table) => seats.Use(file => file.Read(table));

    public ContestGroup FindFree(int week, int subject, int league, int places)
        => new(week, subject, league, seats.Use(file => file.FindFree(week, subject, league, places)));

    public ContestGroup Join(int week, int subject, int league, int places, ContestSeat seat) => seats.Use(file =>
    {
        if (week > latest) file.ForgetBefore((latest = week) - WeeksKept);
        var number = file.FindTable(seat.person, week, subject, league) ?? file.FindFree(week, subject, league, places);
        var table = new ContestGroup(week, subject, league, number);
        file.Take(table, seat);
        return table;
    });

    public void Take(ContestGroup table, ContestSeat seat) => seats.Do(file => file.Take(table, seat));

    public void Leave(ContestGroup table, long person) => seats.Do(file => file.Leave(table, person));

    public void DeletePlayer(long person) => seats.Do(file => file.DeletePlayer(person));

    public void Dispose() => seats.Dispose();
}

/// <summary>A connection to the file with the seats of players in leagues and events.</summary>
internal sealed class ContestFile : SqliteFile
{
    /// <summary>The column "hero" contains the <see cref="ContestGroup.subject"/>: the number of a hero or an event.</summary>
    private const string At = "week = $1 AND hero = $2 AND league = $3 AND number = $4";

    private static readonly string[] tables =
    [
        """
        CREATE TABLE seats (week INTEGER NOT NULL, hero INTEGER NOT NULL, league INTEGER NOT NULL, number INTEGER NOT NULL, person INTEGER NOT NULL,
        tokens INTEGER NOT NULL, since INTEGER NOT NULL, name TEXT NOT NULL, avatar INTEGER NOT NULL, border INTEGER NOT NULL,
        rating INTEGER NOT NULL, risen INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (week, hero, league, number, person)) WITHOUT ROWID
        """,
        "CREATE INDEX seatsOfPerson ON seats (person)",
    ];

    public ContestFile(string file, bool isNew) : base(file, tables, isNew)
    {
        Run("PRAGMA synchronous = NORMAL"); // a power cut can lose the last changes, but players' own tokens are also in their documents
        if (!isNew) AddRisen();
        form = Form;
    }

    public ContestSeat[] Read(ContestGroup table)
    {
        using var rows = Read($"SELECT person, tokens, since, name, avatar, border, rating, risen FROM seats WHERE {At}",
            table.week, table.subject, table.league, table.number);
        var seats = new List<ContestSeat>();
        while (rows.Read())
            seats.Add(new(rows.GetInt64(0), rows.GetInt32(1), rows.GetInt64(2), rows.GetString(3), rows.GetInt32(4), rows.GetInt32(5),
                rows.GetInt32(6), rows.GetBoolean(7)));
        return [.. seats];
    }

    /// <summary>The number of the newest table in a league, or of the next one if that is full.</summary>
    public int FindFree(int week, int subject, int league, int places)
    {
        using var rows = Read("SELECT MAX(number) FROM seats WHERE week = $1 AND hero = $2 AND league = $3", week, subject, league);
        if (!rows.Read() || rows.IsDBNull(0)) return 0;
        var newest = rows.GetInt32(0);
        return Read(new(week, subject, league, newest)).Length < places ? newest : newest + 1;
    }

    /// <summary>The number of the table at which a player sits in a league; null if they have no seat there.</summary>
    public int? FindTable(long person, int week, int subject, int league)
    {
        using var rows
            = Read("SELECT number FROM seats WHERE person = $1 AND week = $2 AND hero = $3 AND league = $4", person, week, subject, league);
        return rows.Read() ? rows.GetInt32(0) : null;
    }

    public void Take(ContestGroup table, ContestSeat seat)
        => Run("INSERT OR REPLACE INTO seats VALUES ($1, $2, $3, $4, $5, $6, $7, $8, $9, $10, $11, $12)", table.week, table.subject, table.league,
            table.number, seat.person, seat.tokens, seat.since, seat.name, seat.avatar, seat.border, seat.rating, seat.hasRisen ? 1 : 0);

    public void Leave(ContestGroup table, long person)
        => Run($"DELETE FROM seats WHERE {At} AND person = $5", table.week, table.subject, table.league, table.number, person);

    public void DeletePlayer(long person) => Run("DELETE FROM seats WHERE person = $1", person);

    public void ForgetBefore(int week) => Run("DELETE FROM seats WHERE week < $1", week);

    /// <summary>Adds the column for promotions to files of older servers.</summary>
    private void AddRisen()
    {
        using (var answer = Read("SELECT max(name = 'risen') FROM pragma_table_info('seats')"))
            if (!answer.Read() || answer.IsDBNull(0) || answer.GetBoolean(0)) return; // without the table, RecreatableFile replaces the damaged file
        Run("ALTER TABLE seats ADD COLUMN risen INTEGER NOT NULL DEFAULT 0");
    }
}
