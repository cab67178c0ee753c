using System.Diagnostics;
using System.Text;
using KX.Engine;
using Microsoft.Data.Sqlite;
using Server.People;
using Server.Store;

namespace Server.Tests.Store;

public sealed class SqliteStoreTests
{
    private const int People = 30;

    [Fact]
    public async Task WhatWasSavedIsThereAfterARestart()
    {
        using var folder = new TestFolder();
        using (var store = new SqliteStore(folder.path)) await store.Write(Change.Of(new Person { id = 1, name = "Ann", keys = ["a", "b"] }));
        using (var store = new SqliteStore(folder.path))
        {
            Assert.Equal("Ann", Read(store, 1).name);
            await store.Write(Change.Of(new Person { id = 1, savedVersion = 0, keys = ["b", "c"] }, "a", "b"));
            Assert.Equal((null, 1, 1), (await store.Find("a"), await store.Find("b"), await store.Find("c")));
        }
    }

    /// <summary>Otherwise any client could make the server repair the file of all players again and again.</summary>
    [Fact]
    public async Task NullCharactersInAClientsTextDontDamageTheFile()
    {
        using var folder = new TestFolder();
        using var store = new SqliteStore(folder.path);
        var repairs = 0;
        store.Repaired += () => repairs++;
        await store.Write(Change.Of(new Person { id = 1, memory = "a\0b" + new string('c', 5000) }));
        Assert.Equal(5002, (await store.ReadMemory(1))!.Length);
        Assert.Equal(0, repairs);
    }

    [Fact]
    public async Task FailedWriteDoesNotAffectOtherWrites()
    {
        using var folder = new TestFolder();
        using var store = new SqliteStore(folder.path);
        var people = Enumerable.Range(1, 20).Select(id => new Person { id = id, keys = [id == 7 ? "key/6" : "key/" + id] });
        var changes = people.Select(person => store.Write(Change.Of(person))).ToArray();
        await Task.WhenAll(changes).ContinueWith(_ => { }, TaskScheduler.Default);
        Assert.Equal(Enumerable.Range(1, 20).Where(id => id != 7), Enumerable.Range(1, 20).Where(id => store.Read(id).GetBlocking() != null));
    }

    /// <summary>Every player must be found again, with the newest document or an older one. In the second case they are notified.</summary>
    [Fact]
    public async Task AFileDamagedAtAnyByteIsMended()
    {
        using var before = new TestFolder();
        using var damaged = new TestFolder();
        await Fill(before);
        var chance = new Random(1);
        var files = Directory.GetFiles(before.path);
        var repaired = 0;
        for (var round = 0; round < TestLength.Of(100); round++)
        {
            foreach (var file in Directory.GetFiles(damaged.path)) File.Delete(file);
            foreach (var file in files) File.Copy(file, damaged[Path.GetFileName(file)], overwrite: true);
            var victim = damaged[chance.Next(3) == 0 ? "people.db-wal" : "people.db"];
            var position = chance.NextInt64(new FileInfo(victim).Length);
            using (var bytes = File.Open(victim, FileMode.Open))
            {
                bytes.Position = position;
                var value = bytes.ReadByte();
                bytes.Position = position;
                bytes.WriteByte((byte)(value ^ chance.Next(1, 256)));
            }
            using var store = new SqliteStore(damaged.path);
            for (var id = 1; id <= People; id++)
            {
                Assert.Equal(id, await store.Find("key/" + id));
                var person = Read(store, id);
                Assert.True(person.name!.StartsWith("new") || person is { restoredFrom: > 0, version: > 1000, news.lastId: > 1000 },
                    $"{id} after byte {position} of {victim}");
                Assert.Contains($" notes of {id} ", await store.ReadMemory(id));
            }
            if (File.Exists(damaged["people-damaged.db"])) repaired++;
        }
        Assert.True(repaired > 0);
    }

    /// <summary>
    /// To restore a backup, an owner deletes the file with the players as described in the guide, but not the log that belongs to it.
    /// </summary>
    [Fact]
    public async Task BackupIsRestoredEvenIfAnOldLogRemains()
    {
        using var folder = new TestFolder();
        await Fill(folder);
        File.Delete(folder["people.db"]);
        using var store = new SqliteStore(folder.path);
        for (var id = 1; id <= People; id++) Assert.StartsWith("old", Read(store, id).name);
    }

    [Fact]
    public async Task DamageIsMendedWhileTheServerRuns()
    {
        using var folder = new TestFolder();
        using (var store = new SqliteStore(folder.path)) await WriteAll(store, "old");
        File.Delete(folder["people-copy.db"]);
        using (var store = new SqliteStore(folder.path))
        {
            var mendings = 0;
            store.Repaired += () => mendings++;
            while (!File.Exists(folder["people-copy.db"])) await Task.Delay(10);
            using (var bytes = new FileStream(folder["people.db"], FileMode.Open, FileAccess.Write, FileShare.ReadWrite))
            {
                bytes.Position = bytes.Length / 2;
                bytes.Write(new byte[bytes.Length / 2]);
            }

            Directory.CreateDirectory(folder["people-next.db"]); // blocks the name, like a program that has the files open
            Assert.ThrowsAny<Exception>(() => ReadAll(store));
            await Assert.ThrowsAsync<IOException>(() => store.Write(Change.Of(new Person { id = People + 1 })));
            Directory.Delete(folder["people-next.db"]);

            var backup = new FileStream(folder["people.db"], FileMode.Open, FileAccess.Read, FileShare.ReadWrite); // Windows can't replace open files
            _ = Task.Delay(200).ContinueWith(_ => backup.Dispose(), TaskScheduler.Default);
            ReadAll(store);
            await WriteAll(store, "new");
            Assert.StartsWith("new", Read(store, People).name);
            Assert.True(mendings > 0);
        }
    }

    /// <summary>Otherwise the backup would lack the latest changes until somebody plays again.</summary>
    [Fact]
    public async Task AFailedBackupIsRepeatedEvenWithoutNewChanges()
    {
        using var folder = new TestFolder();
        using var store = new SqliteStore(folder.path);
        Directory.CreateDirectory(folder["people-next.db"]); // blocks the name, like a program that has the file open
        var failure = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        Log.Written += Listen;
        await failure.Task.WaitAsync(TestTimeout.Longest);
        Log.Written -= Listen;
        Directory.Delete(folder["people-next.db"]);
        for (var watch = Stopwatch.StartNew(); !File.Exists(folder["people-copy.db"]); await Task.Delay(100))
            Assert.True(watch.Elapsed < TestTimeout.Longest, "There is still no backup");

        void Listen(LogLevel level, string text, Exception? error)
        {
            if (text.Contains(folder["people-next.db"])) failure.TrySetResult();
        }
    }

    /// <summary>If the disk is almost full, an incomplete copy takes the rest of it, and no player could be saved any more.</summary>
    [Fact]
    public void AFailedBackupTakesNoRoom()
    {
        using var folder = new TestFolder();
        var files = new PeopleFileBackup(folder.path);
        using (var people = new PeopleFile(files.people, isNew: true)) people.Save([Change.Of(new Person { id = 1 })]);
        Run(folder, "UPDATE people SET sum = 0");
        Assert.ThrowsAny<Exception>(files.Copy);
        Assert.Equal([files.people], Directory.GetFiles(folder.path));
    }

    /// <summary>
    /// The copy is older: since then Bob has opened the first letter, and Ann has sent him another. A player whose document is damaged continues from
    /// the copy.
    /// </summary>
    [Theory]
    [InlineData("Cleo", new[] { 2 })]
    [InlineData("Bob", new[] { 1, 2 })]
    [InlineData("Ann", new int[0])] // she can send the second letter again
    public void AMendedFileGivesNoLetterTwice(string damaged, int[] waiting)
    {
        using var folder = new TestFolder();
        var files = new PeopleFileBackup(folder.path);
        var (ann, bob, cleo) = (new Person { id = 1, name = "Ann" }, new Person { id = 2, name = "Bob" }, new Person { id = 3, name = "Cleo" });
        using (var people = new PeopleFile(files.people, isNew: true))
        {
            people.Save([Send(1), Change.Of(bob), Change.Of(cleo)]);
            files.Copy();
            ann.savedVersion = bob.savedVersion = 0;
            bob.letters.opened.AddRange(people.ReadLetters(bob.id));
            bob.letters.lastOpened = bob.clock.now = 1;
            people.Save([Change.Of(bob), Send(2)]);
        }
        Run(folder, $"UPDATE people SET sum = 0 WHERE CAST(document AS TEXT) LIKE '%{damaged}%'");
        files.Repair();
        using (var people = new PeopleFile(files.people)) Assert.Equal(waiting, people.ReadLetters(bob.id).Select(letter => (int)letter.number));

        Change Send(int number)
        {
            ann.letters.lastSent = ann.clock.now = number;
            return Change.Of(ann) with { sent = [new(bob.id, ann.id, number, "Parcel", "{}")] };
        }
    }

    /// <summary>At the time of such a file there were no letters, and the game's notes were part of the document.</summary>
    [Fact]
    public async Task FileWithoutLettersAndMemoriesIsUpgraded()
    {
        using var folder = new TestFolder();
        using (var store = new SqliteStore(folder.path)) await store.Write(Change.Of(new Person { id = 1 }));
        Run(folder, "DROP TABLE letters");
        Run(folder, "DROP TABLE memories");
        var document = """{"id":1,"keys":["key"],"memory":"notes"}"""u8;
        Run(folder, $"UPDATE people SET document = CAST('{Encoding.UTF8.GetString(document)}' AS BLOB), sum = {Checksum.Of(1, document)}");
        using (var store = new SqliteStore(folder.path))
        {
            var players = new PlayerRepository(store, TimeProvider.System);
            Assert.Empty(await store.ReadLetters(1));
            Assert.Equal("notes", await players.Ask(1, async person => await players.ReadMemory(person)));
            await players.Change(1, null, _ => Task.FromResult(""));
            Assert.Equal(("notes", "notes"), (await store.ReadMemory(1), await players.ReadMemory((await players.Read(1))!)));
            Assert.DoesNotContain("notes", Encoding.UTF8.GetString((await store.Read(1))!));
        }
        Assert.False(File.Exists(folder["people-damaged.db"]));
    }

    /// <summary>Older files don't contain who was promoted.</summary>
    [Fact]
    public void OlderLeagueFilesKeepTheirSeats()
    {
        using var folder = new TestFolder();
        var (table, seat) = (default(ContestGroup), new ContestSeat(7, tokens: 30, since: 5, "Ann", avatar: 1, border: 2, rating: 100));
        using (var store = new SqliteStore(folder.path)) table = store.contestStore.Join(week: 1, subject: 2, league: 0, places: 1, seat);
        Run(folder, "ALTER TABLE seats DROP COLUMN risen", file: "leagues.db");
        using (var store = new SqliteStore(folder.path)) Assert.Equal([seat], store.contestStore.Read(table));
    }

    private static void Run(TestFolder folder, string command, string file = "people.db")
    {
        using var connection = new SqliteConnection($"Data Source={folder[file]};Pooling=False");
        connection.Open();
        new SqliteCommand(command, connection).ExecuteNonQuery();
    }

    /// <summary>Leaves the files like a killed server: an old copy, and newer documents partly in the log.</summary>
    private static async Task Fill(TestFolder folder)
    {
        using var open = new TestFolder();
        using (var store = new SqliteStore(open.path)) await WriteAll(store, "old");
        File.Delete(open["people-copy.db"]);
        using (var store = new SqliteStore(open.path))
        {
            while (!File.Exists(open["people-copy.db"])) await Task.Delay(10);
            await WriteAll(store, "new");
            foreach (var file in Directory.GetFiles(open.path)) File.Copy(file, folder[Path.GetFileName(file)]);
        }
    }

    private static void ReadAll(SqliteStore store)
    {
        for (var id = 1; id <= People; id++) Assert.StartsWith("old", Read(store, id).name);
    }

    private static Person Read(SqliteStore store, long id) => new PlayerRepository(store, TimeProvider.System).Read(id).GetBlocking()!;

    private static async Task WriteAll(SqliteStore store, string name)
    {
        for (var id = 1; id <= People; id++)
        {
            var person = new Person
            {
                id = id, name = name + new string('x', id * 100), keys = ["key/" + id], memory = $"{name} notes of {id} {new string('y', id * 100)}",
            };
            person.clock.now = name == "new" ? 2 : 1;
            if (await store.Read(id) is { } earlier) person.savedVersion = PersonSerializer.ReadVersion(earlier);
            await store.Write(Change.Of(person, name == "new" ? [.. person.keys] : []));
        }
    }
}
