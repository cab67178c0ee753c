using System.Diagnostics;
using Npgsql;

namespace Cluster.Store;

/// <summary>Asks a database. While it is away, everybody waits for it, but not for ever.</summary>
internal sealed class Postgres : IDisposable
{
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(20), betweenTries = TimeSpan.FromMilliseconds(200);

    /// <summary>The database usually lets a hundred in, and there are other machines.</summary>
    private const int Connections = 25;

    private readonly NpgsqlDataSource source;

    /// <param name="address">As Npgsql reads it, such as "Host=...;Username=...".</param>
    public Postgres(string address)
    {
        var usual = new NpgsqlConnectionStringBuilder { MaxPoolSize = Connections, MaxAutoPrepare = 100 };
        source = NpgsqlDataSource.Create(new NpgsqlConnectionStringBuilder($"{usual};{address}"));
    }

    public ValueTask<T[]> Read<T>(string command, Func<NpgsqlDataReader, T> read, params object[] values)
        => new(Do(connection => Read(connection, command, read, values)));

    /// <summary>What the first row says; the usual value of its kind if there is none.</summary>
    public ValueTask<T?> Find<T>(string command, Func<NpgsqlDataReader, T> read, params object[] values)
        => new(Do(async connection => (await Read(connection, command, read, values)).FirstOrDefault()));

    /// <summary>All of it happens, or nothing. If the database goes meanwhile, it can happen twice.</summary>
    public Task Run(params (string command, object[] values)[] commands) => Do(async connection =>
    {
        await using var transaction = await connection.BeginTransactionAsync();
        foreach (var (command, values) in commands)
        {
            await using var change = Prepare(new NpgsqlCommand(command, connection), values);
            await change.ExecuteNonQueryAsync();
        }
        await transaction.CommitAsync();
        return true;
    });

    /// <summary>Does it beside the caller, who can be the only one in a workshop, and hold their thread until it's done.</summary>
    /// <param name="work">Begins anew when the database comes back.</param>
    /// <exception cref="IOException">It stays away, or has too much to do for this server. The message says which.</exception>
    public Task<T> Do<T>(Func<NpgsqlConnection, Task<T>> work) => Task.Run(async () =>
    {
        var start = Stopwatch.GetTimestamp();
        while (true)
        {
            try
            {
                await using var connection = await source.OpenConnectionAsync();
                return await work(connection);
            }
            catch (NpgsqlException error) when (IsAway(error))
            {
                if (Stopwatch.GetElapsedTime(start) > patience) throw new IOException($"The database can't be asked: {error.Message}", error);
            }
            await Task.Delay(betweenTries);
        }
    });

    public void Dispose() => source.Dispose();

    /// <param name="values">They take the places of "$1", "$2" and so on.</param>
    public static NpgsqlCommand Prepare(NpgsqlCommand command, params ReadOnlySpan<object> values)
    {
        foreach (var value in values) command.Parameters.Add(new() { Value = value });
        return command;
    }

    private static async Task<T[]> Read<T>(NpgsqlConnection connection, string command, Func<NpgsqlDataReader, T> read, object[] values)
    {
        await using var question = Prepare(new NpgsqlCommand(command, connection), values);
        await using var rows = await question.ExecuteReaderAsync();
        var found = new List<T>();
        while (await rows.ReadAsync()) found.Add(read(rows));
        return [.. found];
    }

    /// <summary>Also when it is just ending or starting, or two changes were in each other's way.</summary>
    private static bool IsAway(NpgsqlException error) => error.IsTransient || error.SqlState?.StartsWith("57P", StringComparison.Ordinal) == true;
}
