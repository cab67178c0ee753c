using VL2.ServerApi;

namespace Server.Store;

/// <param name="file">The path of the file; ":memory:" for lines that are lost when the server ends.</param>
/// <param name="maxBytes">
/// The maximum size of the file, which is enough for some million lines of usual length. It protects the disk from people with very many accounts.
/// </param>
/// <param name="mostOfOne">How many lines of one player are kept.</param>
internal sealed class ChatStore(string file, long maxBytes = 500_000_000, int mostOfOne = IChatStore.MaxLinesPerPlayer) : IChatStore, IDisposable
{
    private readonly RecreatableFile<ChatFile> lines = new(file, isNew => new(file, isNew));

    public bool Add(ChatMsg line) => lines.Use(file => file.Add(line, IChatStore.MaxLinesPerRoom, mostOfOne, maxBytes));

    public ChatMsg[] ReadLast(string room, int max, long before = long.MaxValue) => lines.Use(file => file.ReadLast(room, max, before));

    public string[] FindPrivate(long person) => lines.Use(file => file.FindPrivate(person, IChatStore.MaxFound));

    public void DeletePlayer(long person) => lines.Do(file => file.DeletePlayer(person));

    public void Dispose() => lines.Dispose();
}

/// <summary>A connection to the file with chat lines.</summary>
internal sealed class ChatFile : SqliteFile
{
    private const string Columns = "number, room, time, sender, mark, text";

    /// <summary>How many of the oldest lines make room for a new one. Deleting more at once would delay all chats.</summary>
    private const int ForgottenAtOnce = 20;

    private static readonly string[] tables =
    [
        """
        CREATE TABLE lines (number INTEGER PRIMARY KEY AUTOINCREMENT, room TEXT NOT NULL, time INTEGER NOT NULL, sender INTEGER NOT NULL,
        mark INTEGER NOT NULL, text TEXT NOT NULL)
        """,
        "CREATE INDEX linesOfRoom ON lines (room, number)",
        "CREATE UNIQUE INDEX linesOfSender ON lines (sender, mark)",
    ];

    public ChatFile(string file, bool isNew) : base(file, tables, isNew)
    {
        Run("PRAGMA synchronous = NORMAL"); // faster, but the last lines can be lost in a power cut
        form = Form;
    }

    /// <summary>
    /// Stores a line, and sets its number. If the sender's game sends it twice, it is stored once, and keeps its number and its time.
    /// </summary>
    /// <param name="max">How many lines are kept in each chat room.</param>
    /// <param name="mostOfOne">How many lines of one player are kept in all chat rooms together.</param>
    /// <param name="maxBytes">While the file is larger, each new line replaces some of the oldest ones.</param>
    /// <returns>False if the line was already stored.</returns>
    public bool Add(ChatMsg line, int max, int mostOfOne, long maxBytes)
    {
        using (var earlier = Read($"SELECT {Columns} FROM lines WHERE sender = $1 AND mark = $2", line.senderId, line.mark))
            if (earlier.Read())
            {
                line.number = earlier.GetInt64(0);
                line.room = earlier.GetString(1);
                line.ts = earlier.GetInt64(2);
                line.msg = earlier.GetString(5);
                return false;
            }
        using (var added = Read("INSERT INTO lines (room, time, sender, mark, text) VALUES ($1, $2, $3, $4, $5) RETURNING number",
            line.room!, line.ts, line.senderId, line.mark, line.msg!))
        {
            added.Read();
            line.number = added.GetInt64(0);
        }
        KeepLast(max, "room", line.room!);
        if (line.number % IChatStore.CheckInterval == 0) KeepLast(mostOfOne, "sender", line.senderId);
        if (CountBytes() > maxBytes)
            Run("DELETE FROM lines WHERE number IN (SELECT number FROM lines ORDER BY number LIMIT $1)", ForgottenAtOnce);
        return true;
    }

    /// <inheritdoc cref="IChatStore.ReadLast"/>
    public ChatMsg[] ReadLast(string room, int max, long before)
    {
        using var rows = Read($"SELECT {Columns} FROM lines WHERE room = $1 AND number < $2 ORDER BY number DESC LIMIT $3", room, before, max);
        var lines = new List<ChatMsg>();
        while (rows.Read())
            lines.Add(new()
            {
                number = rows.GetInt64(0), room = rows.GetString(1), ts = rows.GetInt64(2), senderId = rows.GetInt64(3), mark = rows.GetInt64(4),
                msg = rows.GetString(5),
            });
        return [.. lines];
    }

    /// <inheritdoc cref="IChatStore.FindPrivate"/>
    public string[] FindPrivate(long person, int max)
    {
        var (first, second) = ChatRoomName.PatternsOf(person);
        using var rows = Read("SELECT room FROM lines WHERE room LIKE $1 OR room LIKE $2 GROUP BY room ORDER BY MAX(number) DESC LIMIT $3",
            first, second, max);
        var rooms = new List<string>();
        while (rows.Read()) rooms.Add(rows.GetString(0));
        return [.. rooms];
    }

    public void DeletePlayer(long person) => Run("DELETE FROM lines WHERE sender = $1", person);

    /// <param name="column">The column by which lines are selected, such as the room or the sender.</param>
    private void KeepLast(int max, string column, object value) => Run($"""
        DELETE FROM lines WHERE {column} = $1
            AND number <= (SELECT number FROM lines WHERE {column} = $1 ORDER BY number DESC LIMIT 1 OFFSET $2)
        """, value, max);
}
