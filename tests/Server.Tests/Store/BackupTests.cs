using System.Diagnostics;
using System.Text.RegularExpressions;
using Cluster.Store;
using KX.Engine;
using Npgsql;
using Server.People;
using Server.Store;
using VL2.ServerApi;

namespace Server.Tests.Store;

/// <summary>Tests that the commands for database backups in the guide for server owners work as written.</summary>
[Trait("Store", "any")]
public sealed class BackupTests : IDisposable
{
    private const string Secret = "0123456789abcdef0123456789abcdef", Newcomer = "of somebody who has come later";

    private readonly TestFolder folder = new();
    private readonly string name = $"backup_{Guid.NewGuid():N}";

    public void Dispose()
    {
        folder.Dispose();
        if (TestStore.database != null) Run($"drop database if exists {name} with (force)");
    }

    [DatabaseFact]
    public async Task PeopleOfABoxComeBackFromABackupAsTheyWereThen()
    {
        Run($"create database {name}");
        Player ann;
        using (var box = new GameServer(new SqliteStore(folder.path)))
        {
            ann = new(box, Secret);
            ann.Call(Calls.Profile.SaveName, new ProfileNameTO { name = "Annabel" });
        }

        int latest;
        using (var server = await Start(store => store.Import(folder.path)))
        {
            ann = ann.At(server);
            SetData(ann, 1);
            await Do("pg_dump");
            SetData(ann, 2);
            _ = new Player(server, Newcomer);
            latest = (await server.players.Read(ann.id))!.version;
        }

        await Do("pg_restore");
        using (var server = await Start(store => store.SetRestored()))
        {
            // the game still has its token, and would treat a lower version as older than its own data
            Assert.NotEqual(0, ann.At(server).Call(Calls.Profile.Get, new ProfileRequestTO()).restoredFrom);
            Assert.Equal(0, ann.At(server).Call(Calls.Profile.Get, new ProfileRequestTO()).restoredFrom);
            var person = (await server.players.Read(ann.id))!;
            Assert.Equal(("Annabel", true), (person.name, person.version > latest));
            Assert.StartsWith("""{"c":1,""", person.sharedData);
            Assert.Null(await server.players.Find(Key.OfGuest(Newcomer)));
            SetData(ann.At(server), 3);
        }
    }

    private static void SetData(Player player, int data)
        => player.Do(Calls.Profile.SetSharedData, new ProfileSetSharedDataTO { data = $$"""{"c":{{data}}}""" });

    private async Task<GameServer> Start(Func<PostgresStore, Task> prepare)
    {
        var address = new NpgsqlConnectionStringBuilder(TestStore.database) { Database = name, Pooling = false }.ToString();
        var store = await Task.Run(() => PostgresStore.Open(address));
        await prepare(store);
        return new(store);
    }

    /// <summary>Runs the command of this program from the guide.</summary>
    private async Task Do(string program)
    {
        var guide = await File.ReadAllTextAsync(Path.GetFullPath("../src/Server/README.md", ContentFolder.Path));
        var line = Regex.Match(guide, $"`{program} ([^`]*)`").Groups[1].Value;
        var database = new NpgsqlConnectionStringBuilder(TestStore.database);
        using var process = Process.Start(new ProcessStartInfo(program, Regex.Replace(line, @"\bvelmora\b(?!\.)", name))
        {
            WorkingDirectory = folder.path, RedirectStandardError = true,
            Environment = { ["PGHOST"] = database.Host, ["PGPORT"] = $"{database.Port}", ["PGUSER"] = database.Username },
        })!;
        var complaints = await process.StandardError.ReadToEndAsync();
        await process.WaitForExitAsync();
        Assert.True(process.ExitCode == 0, complaints);
    }

    private static void Run(string command)
    {
        using var source = NpgsqlDataSource.Create($"{TestStore.database};Pooling=false");
        using var running = source.CreateCommand(command);
        running.ExecuteNonQuery();
    }
}
