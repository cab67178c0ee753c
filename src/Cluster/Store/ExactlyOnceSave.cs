using System.Security.Cryptography;
using System.Text;
using Npgsql;
using Server.People;
using Server.Store;

namespace Cluster.Store;

/// <summary>
/// Saves a change exactly once, even if the connection is lost meanwhile. Each change has a random number. If it is sent again, the database
/// recognises the number, and reports that the change is saved already.
/// </summary>
/// <param name="program">The version number of the program that saves the change.</param>
internal sealed class ExactlyOnceSave(Change change, int program)
{
    private readonly long number = BitConverter.ToInt64(RandomNumberGenerator.GetBytes(8));

    public async Task<bool> Try(NpgsqlConnection connection)
    {
        await using var batch = new NpgsqlBatch(connection); // all or nothing, in one round trip
        foreach (var (command, values) in GetCommands())
        {
            var part = new NpgsqlBatchCommand(command);
            foreach (var value in values) part.Parameters.Add(new() { Value = value });
            batch.BatchCommands.Add(part);
        }
        await batch.ExecuteNonQueryAsync();
        return true;
    }

    private IEnumerable<(string command, object[] values)> GetCommands()
    {
        yield return ("select save_person($1, $2::int, $3, $4, $5, $6)",
            [change.person, change.before ?? (object)DBNull.Value, PersonSerializer.ReadVersion(change.document), change.document, program, number]);
        if (change.memory != null)
            yield return ("insert into memories values ($1, $2) on conflict (person) do update set text = excluded.text",
                [change.person, Encoding.UTF8.GetBytes(change.memory)]);
        if (change.oldKeys.Length > 0)
            yield return ("delete from keys where key = any ($1) and person = $2", [GetBytes(change.oldKeys), change.person]);
        if (change.newKeys.Length > 0)
            yield return ("insert into keys select key, $2 from unnest($1) key", [GetBytes(change.newKeys), change.person]);
        foreach (var letter in change.opened)
            yield return ("delete from letters where receiver = $1 and number = $2 and sender = $3", [letter.receiver, letter.number, letter.sender]);
        foreach (var letter in change.sent)
            yield return ("insert into letters values ($1, $2, $3, $4, $5)",
                [letter.receiver, letter.sender, letter.number, letter.kind, letter.text]);
    }

    private static byte[][] GetBytes(string[] keys) => Array.ConvertAll(keys, Encoding.UTF8.GetBytes);
}
