/*
 * Makes sure that a server refuses to start on a folder in which one database has a newer format,
 * and leaves every database file there as it was. The test lets a store create all five files,
 * marks one as newer, and compares their bytes before and after the attempt.
 */
using KX.Engine;
using Microsoft.Data.Sqlite;
using Server.People;
using Server.Store;
using Server.Web;

namespace Server.Tests.Store;

public sealed class NewerFormatTests
{
    /// <summary>An older server would treat unknown data as damaged, and drop it.</summary>
    [Theory]
    [InlineData("people.db")]
    [InlineData("matches.db")]
    [InlineData("leagues.db")]
    [InlineData("boards.db")]
    [InlineData("chat.db")]
    public async Task OlderServerDoesNotStartOrChangeNewerFiles(string newer)
    {
        using var folder = new TestFolder();
        using (var store = new SqliteStore(folder.path))
        {
            // Each of these calls uses another part of the store, so that its file exists.
            await store.Write(Change.Of(new Person { id = 1 }));
            await store.FindMatch(1);
            store.contestStore.DeletePlayer(person: 1);
            store.leaderboardStore.WriteAll(new Dictionary<long, byte[]>());
            store.chat.DeletePlayer(person: 1);
        }
        Run(folder[newer], "CREATE TABLE wonders (person INTEGER)");
        foreach (var number in new[] { "user_version", "application_id" }) Run(folder[newer], $"PRAGMA {number} = {SqliteFile.Form + 1}");
        var before = Read();
        // Without this check, a file that was never created would go unnoticed.
        Assert.Equal(5, before.Count(file => !file.name.Contains("copy")));

        Assert.Throws<NewerFormatException>(() => RunningServer.TryStart(new() { folder = folder.path, port = 0 }));
        Assert.Equal(before, Read());

        (string name, string content)[] Read() => [.. Directory.GetFiles(folder.path, "*.db").Order().Select(ReadFile)];

        // Base64 turns the bytes into a string, which tuples compare by content; arrays would be
        // compared by reference.
        static (string name, string content) ReadFile(string file) => (Path.GetFileName(file), Convert.ToBase64String(File.ReadAllBytes(file)));
    }

    private static void Run(string file, string command)
    {
        using var connection = new SqliteConnection($"Data Source={file};Pooling=False");
        connection.Open();
        new SqliteCommand(command, connection).ExecuteNonQuery();
    }
}
