using KX.Engine;
using Microsoft.Data.Sqlite;

namespace Server.Store;

/// <summary>A connection to an SQLite file.</summary>
internal abstract class SqliteFile : IDisposable
{
    /// <summary>
    /// The version number of the files that this server writes. Older servers refuse to start with them, because they would lose or misread newer
    /// data, such as a new field of people.
    /// </summary>
    public static readonly int Form = ProductInfo.ReleaseNumber;

    private const int NoRoomToOpen = 4874;

    private readonly SqliteConnection connection;
    private readonly Dictionary<string, SqliteCommand> commands = [];

    /// <param name="isNew">Whether to create the file, with these tables.</param>
    protected SqliteFile(string file, string[] tables, bool isNew)
    {
        connection = Connect(file, isNew ? SqliteOpenMode.ReadWriteCreate : SqliteOpenMode.ReadWrite);
        try
        {
            connection.Open();
            Run("PRAGMA journal_mode = WAL");
            Run("PRAGMA secure_delete = ON"); // so that nothing of deleted people stays in unused pages
            if (isNew) Run(string.Join(';', tables));
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    /// <summary>
    /// The version number of the file; 0 for none. It is stored twice, so that <see cref="CheckFormat"/> doesn't take a damaged byte for a newer
    /// version.
    /// </summary>
    protected long form
    {
        get
        {
            using var row = Read("PRAGMA user_version");
            return row.Read() ? row.GetInt64(0) : 0;
        }
        set
        {
            if (value != form) Run($"PRAGMA application_id = {value}; PRAGMA user_version = {value}");
        }
    }

    /// <exception cref="NewerFormatException">The file is from a newer program. Nothing was changed.</exception>
    public static void CheckFormat(string file)
    {
        if (!File.Exists(file)) return;
        // write access would delete a log before it is checked for damage, and read-only access would leave an empty log behind where there was none
        var hasLog = new FileInfo(file + "-wal") is { Exists: true, Length: > 0 };
        using var connection = Connect(file, hasLog ? SqliteOpenMode.ReadOnly : SqliteOpenMode.ReadWrite);
        try
        {
            connection.Open();
            const string Question = "SELECT min(user_version, application_id) FROM pragma_user_version, pragma_application_id";
            using var query = new SqliteCommand(Question, connection);
            if ((long)query.ExecuteScalar()! > Form) throw new NewerFormatException(file);
        }
        catch (SqliteException error) when (IsDamage(error)) { } // the callers repair or replace a damaged file
    }

    private static SqliteConnection Connect(string file, SqliteOpenMode mode)
        => new(new SqliteConnectionStringBuilder { DataSource = file, Mode = mode, Pooling = false }.ToString());

    /// <summary>Whether an error is caused by damaged data, and not by a full disk or the like.</summary>
    public static bool IsDamage(Exception error)
        => error is InvalidDataException or SqliteException { SqliteErrorCode: 1 or 11 or 26 }; // no such table, corrupt, not a database

    /// <summary>
    /// Describes an error to the owner of the server. SQLite has no message of its own for a disk that is too full even to open a file.
    /// </summary>
    public static string Explain(Exception error)
        => error is SqliteException { SqliteExtendedErrorCode: NoRoomToOpen } ? "The disk is full" : error.Message;

    public static void Delete(string file)
    {
        foreach (var part in new[] { "", "-wal", "-shm" }) FileRetry.Delete(file + part);
    }

    public void Dispose()
    {
        foreach (var command in commands.Values) command.Dispose();
        connection.Dispose();
    }

    /// <summary>Makes all changes, or none of them.</summary>
    protected void RunInTransaction(Action change)
    {
        Run("BEGIN IMMEDIATE");
        try
        {
            change();
            Run("COMMIT");
        }
        catch
        {
            // ROLLBACK fails if the error has already ended the transaction
            try { Run("ROLLBACK"); } catch (SqliteException) { }
            throw;
        }
    }

    protected void Run(string command, params ReadOnlySpan<object> values) => Prepare(command, values).ExecuteNonQuery();

    protected SqliteDataReader Read(string command, params ReadOnlySpan<object> values) => Prepare(command, values).ExecuteReader();

    /// <summary>The size of the file in bytes, without the free pages that deleted data has left.</summary>
    protected long CountBytes() => Count("PRAGMA page_size") * (Count("PRAGMA page_count") - Count("PRAGMA freelist_count"));

    private long Count(string command)
    {
        using var row = Read(command);
        return row.Read() ? row.GetInt64(0) : 0;
    }

    /// <summary>Returns a command with its values, which replace "$1", "$2" and so on. Each command is prepared only once.</summary>
    private SqliteCommand Prepare(string text, ReadOnlySpan<object> values)
    {
        if (!commands.TryGetValue(text, out var command))
        {
            command = connection.CreateCommand();
            command.CommandText = text;
            for (var i = 1; i <= values.Length; i++) command.Parameters.Add(new SqliteParameter { ParameterName = "$" + i });
            commands.Add(text, command);
        }
        for (var i = 0; i < values.Length; i++) command.Parameters[i].Value = values[i];
        return command;
    }
}
