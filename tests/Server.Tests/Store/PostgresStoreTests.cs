/*
 * Tests the Postgres store on a real database while connections break, the database hangs or
 * refuses work, and several servers share the same tables. Most tests choose a random name for
 * their tables, so they can run side by side; stores opened with the same name act as several
 * servers. FaultyDatabaseProxy sits between a store and the database to cut or silence the traffic
 * at a chosen moment. DatabaseFactAttribute skips the tests where no database is configured.
 */
using Cluster.Store;
using Npgsql;
using Server.Machines;
using Server.People;
using Server.Store;
using VL2.ServerApi;

namespace Server.Tests.Store;

[Trait("Store", "any")]
public sealed class PostgresStoreTests
{
    /// <summary>When a connection breaks, the client doesn't know whether its change was saved. Each letter must still arrive exactly once.</summary>
    [DatabaseFact]
    public async Task NothingIsLostOrDoubledWhenConnectionsBreakOff()
    {
        var name = $"{Guid.NewGuid():N}"; // identifies these connections among those of parallel tests
        using var store = TestStore.Open($"{TestStore.database};Application Name={name}", name);
        var players = new PlayerRepository(store, TimeProvider.System);
        var ids = await Task.WhenAll(Enumerable.Range(0, 10).Select(async i => (await players.SignIn($"key {i}", $"token {i}")).id));
        using var end = new CancellationTokenSource();
        var breaking = Task.Run(async () =>
        {
            await using var source = NpgsqlDataSource.Create($"{TestStore.database};Pooling=false");
            while (!end.IsCancellationRequested)
            {
                // Hits only connections of this test whose current or last command is a save.
                // There a break leaves open whether the change was committed.
                await using var command = source.CreateCommand(
                    $"select pg_terminate_backend(pid) from pg_stat_activity where application_name = '{name}' and query like 'select save_person%'");
                await command.ExecuteNonQueryAsync();
            }
        });
        await Task.WhenAll(ids.Select(id => Task.Run(async () =>
        {
            for (var i = 1; i <= 50; i++)
                await players.Change(id, null, person =>
                {
                    // The letter is numbered with the new experience, so both are saved in one
                    // change. A lost or repeated change would show in the experience as well as in
                    // the number of letters.
                    person.letters.sent.Add(new(ids[0], id, ++person.experience, "Parcel", "{}"));
                    return Task.FromResult("");
                });
        })));
        await end.CancelAsync();
        // Also brings up an error of the loop itself; without its breaks the test would prove
        // nothing.
        await breaking;
        foreach (var id in ids) Assert.Equal(50, (await players.Read(id))!.experience);
        // Ten players send 50 letters each, and the first player also writes to itself.
        Assert.Equal(500, await players.CountLetters(ids[0]));
    }

    [DatabaseFact]
    public async Task TheOldestChatLinesMakeRoomForNewOnes()
    {
        var tables = $"{Guid.NewGuid():N}";
        using var store = TestStore.Open(TestStore.database!, tables);
        using var database = new Postgres($"{TestStore.database};Search Path={tables}");
        IChatStore chat = new PostgresChatStore(database, max: 500);
        for (var i = 1; i <= 2000; i++)
        {
            chat.Add(new() { room = $"{i / 100}", senderId = i, mark = i, msg = "Hello!" });
            if (i % 100 == 50) await database.Run(("analyze lines", [])); // the database also does this by itself, from time to time
        }
        // The limit of 500 is kept only roughly, so the test allows 200 lines more or less.
        Assert.InRange(await database.Find("select count(*) from lines", row => row.GetInt32(0)), 300, 700);
        Assert.Equal(100, chat.ReadLast("19", 1000).Length);
    }

    /// <summary>With few connections requests are served in turn, without an error that the database is unavailable.</summary>
    [DatabaseFact]
    public async Task ADatabaseThatLetsInOnlyFewConnectionsServesAllOneAfterTheOther()
    {
        var guest = $"guest_{Guid.NewGuid():N}";
        // The database refuses a third connection of this role, while a hundred queries arrive at
        // once.
        await Run($"create role {guest} login connection limit 2");
        // In a connection string the last value of a key counts, so these replace the database and
        // user given before.
        using (var database = new Postgres($"{TestStore.database};Database=postgres;Username={guest}"))
        {
            var answers = Enumerable.Range(0, 100).Select(i => database.Find($"select {i} from pg_sleep(0.01)", row => row.GetInt32(0)).AsTask());
            Assert.Equal(Enumerable.Range(0, 100), await Task.WhenAll(answers));
        }
        await Run($"drop role {guest}");

        static async Task Run(string command)
        {
            await using var source = NpgsqlDataSource.Create($"{TestStore.database};Pooling=false");
            await using var change = source.CreateCommand(command);
            await change.ExecuteNonQueryAsync();
        }
    }

    /// <summary>A database with a full disk isn't unavailable, so the server must not wait for it.</summary>
    [DatabaseFact]
    public async Task ADatabaseWithoutRoomSaysSoAtOnce()
    {
        using var database = new Postgres(TestStore.database!);
        // disk_full belongs to the same error class as too_many_connections, which the test above
        // expects to be waited out, so the class alone can't decide whether to wait.
        var change = database.Run(("do $$ begin raise exception 'No space left on device' using errcode = 'disk_full'; end $$", []));
        Assert.Contains("disk of the database is full", (await Assert.ThrowsAsync<IOException>(() => change)).Message);
    }

    /// <summary>A server that hangs may still hold locks on whatever it was changing. Everybody else would wait behind the new server.</summary>
    [DatabaseFact]
    public async Task AStartingServerDoesntWaitForAHangingOne()
    {
        var tables = $"{Guid.NewGuid():N}";
        using var first = TestStore.Open(TestStore.database!, tables);
        await using var hanging = NpgsqlDataSource.Create($"{TestStore.database};Search Path={tables}");
        await using var connection = await hanging.OpenConnectionAsync();
        await using var change = await connection.BeginTransactionAsync();
        // The transaction stays open, and with it the locks on all rows and on both tables.
        // Opening a store must therefore not need a lock that conflicts with them, such as the one
        // for altering a table.
        await using var command = new NpgsqlCommand("delete from people; delete from lines", connection);
        await command.ExecuteNonQueryAsync();
        // Open blocks its thread, so it runs in a task that WaitAsync can give up on.
        using var second = await Task.Run(() => TestStore.Open(TestStore.database!, tables)).WaitAsync(TestTimeout.Longest);
        // A newer program may have more to prepare in the tables, but must not wait either.
        using var newer = await Task.Run(() => TestStore.Open(TestStore.database!, tables, ServerInfo.OwnProgram + 1))
            .WaitAsync(TestTimeout.Longest);
    }

    /// <summary>A change must be applied only once, even if another server saves the same player before this one can check the result.</summary>
    [DatabaseFact]
    public async Task AChangeHappensOnceWhereverItsConnectionBreaksOff()
    {
        var tables = $"{Guid.NewGuid():N}";
        using var otherStore = TestStore.Open(TestStore.database!, tables);
        var others = new PlayerRepository(otherStore, TimeProvider.System);
        // Seven moments in all: the connection breaks after 0, 700 or 1400 bytes sent to the
        // database, or after 0, 25, 50 or 75 bytes of its answer.
        var questions = Enumerable.Range(0, 3).Select(part => (isAnswer: false, bytes: 700 * part));
        var answers = Enumerable.Range(0, 4).Select(part => (isAnswer: true, bytes: 25 * part));
        await Task.WhenAll(questions.Concat(answers).Select(moment => Task.Run(async () =>
        {
            using var proxy = new FaultyDatabaseProxy(TestStore.database!);
            using var store = TestStore.Open(proxy.address, tables);
            var id = (await others.SignIn($"key {moment}", $"token {moment}")).id;
            var isFirst = true;
            await new PlayerRepository(store, TimeProvider.System).Change(id, null, person =>
            {
                // Set up while the change is being computed, after the player was read, so the
                // break hits the save. The other server then changes the same player. Only the
                // first attempt does this; a retry must get through.
                if (isFirst) proxy.BreakAfter(moment.isAnswer, moment.bytes, () => others.Change(id, null, Count));
                isFirst = false;
                return Count(person);
            });
            // If the traffic were shorter than the chosen number of bytes, nothing would break and
            // the test would say nothing.
            Assert.True(proxy.hasBroken, $"{moment}");
            // One change from each server. A lost change would give 1, and a repeated one 3.
            Assert.Equal((2, 2), ((await others.Read(id))!.experience, await others.CountLetters(-id)));
        })));

        static Task<string> Count(Person person)
        {
            // The negative id gives each player a receiver of its own, so the letters of the
            // parallel moments are counted apart.
            person.letters.sent.Add(new(-person.id, person.id, ++person.experience, "Parcel", "{}"));
            return Task.FromResult("");
        }
    }

    /// <summary>Otherwise the friend would get the message only later.</summary>
    [DatabaseFact]
    public void ALineIsNewAlsoIfTheAnswerOfTheDatabaseGetsLost()
    {
        using var proxy = new FaultyDatabaseProxy(TestStore.database!);
        using var store = TestStore.Open(proxy.address, $"{Guid.NewGuid():N}");
        var line = new ChatMsg { room = "Private.1.2", msg = "Hello!", senderId = 1, mark = 5 };
        Assert.Empty(store.chat.ReadLast(line.room, 10)); // its connection is reused
        // The line reaches the database, but not a byte of the answer comes back.
        proxy.BreakAfter(isAnswer: true, bytes: 0, () => Task.CompletedTask);
        // The retry finds the line already stored and must still report it as new. Tuples are
        // evaluated from left to right, so hasBroken is read after Add.
        Assert.Equal((true, true), (store.chat.Add(line), proxy.hasBroken));
        // This time it really is a repetition, which must not be reported as new.
        Assert.False(store.chat.Add(line));
        Assert.Equal(line.number, Assert.Single(store.chat.ReadLast(line.room, 10)).number);
    }

    /// <summary>Otherwise a database that recovers would first have to accept connections for requests that have already timed out.</summary>
    [DatabaseFact]
    public async Task ADatabaseThatHangsIsLeftAloneUntilItAnswers()
    {
        using var proxy = new FaultyDatabaseProxy(TestStore.database!);
        using var store = TestStore.Open($"{proxy.address};Timeout=1;Command Timeout=1", $"{Guid.NewGuid():N}");
        proxy.isSilent = true;
        // ToArray starts all requests now, during the silence. Without it they would start only
        // when they are awaited below, when the database answers again.
        var answers = Enumerable.Range(0, 100).Select(id => store.Read(id).AsTask()).ToArray();
        int count;
        // Ends once the count grows by at most 10 in three seconds. A hundred requests that each
        // tried again after their timeout of one second would exceed that by far.
        do // some requests retry once before, which takes time on a busy machine; if they continued, they would time out before it gets quiet
        {
            count = proxy.count;
            await Task.Delay(3000);
        }
        while (proxy.count - count > 10);
        proxy.isSilent = false;
        // Nobody has these ids, so null is the proper answer. No request may fail, although all
        // have waited longer than the timeouts.
        Assert.All(await Task.WhenAll(answers).WaitAsync(TestTimeout.Longest), Assert.Null);
    }

    [DatabaseFact]
    public async Task AnOlderProgramChangesNobodyWhomANewerOneHasSaved()
    {
        var tables = $"{Guid.NewGuid():N}";
        using var older = TestStore.Open(TestStore.database!, tables);
        using var newer = TestStore.Open(TestStore.database!, tables, ServerInfo.OwnProgram + 1);
        var (before, after) = (new PlayerRepository(older, TimeProvider.System), new PlayerRepository(newer, TimeProvider.System));
        var id = (await before.SignIn("key", "token")).id;
        await Count(before);
        await Count(after);
        // The newer program has saved this player, so the older one may still read but no longer
        // change it.
        await Assert.ThrowsAsync<NewerProgramException>(() => Count(before));
        await Count(after);
        // Two changes by the newer program and one by the older; the refused one left no trace.
        Assert.Equal(3, (await before.Read(id))!.experience);

        Task Count(PlayerRepository players) => players.Change(id, null, person => Task.FromResult($"{++person.experience}"));
    }

    [DatabaseFact]
    public async Task BoardsKeepWhatFollowsFromTheLatestVersion()
    {
        var tables = $"{Guid.NewGuid():N}";
        using (var store = TestStore.Open(TestStore.database!, tables))
        {
            var players = new PlayerRepository(store, TimeProvider.System);
            var id = (await players.SignIn("key", "token")).id;
            var before = (await players.Read(id))!.version;
            // An empty change still counts as a new version, to which the entry [2] belongs.
            await players.Change(id, null, _ => Task.FromResult(""));
            store.leaderboardStore.WriteAll(new Dictionary<long, byte[]>());
            store.leaderboardStore.Write(id, [2], before + 1);
            // These two arrive late, with the older version. Neither the old entry nor the removal
            // may replace [2].
            store.leaderboardStore.Write(id, [1], before);
            store.leaderboardStore.Write(id, null, before);
        }
        // A new store can only know what was really saved.
        using (var store = TestStore.Open(TestStore.database!, tables)) Assert.Equal([2], Assert.Single(store.leaderboardStore.ReadAll()!).Value);
    }

    [DatabaseFact]
    public async Task WhatTheDatabaseRefusesKeepsNothingElseFromBoards()
    {
        var tables = $"{Guid.NewGuid():N}";
        using var store = TestStore.Open(TestStore.database!, tables);
        await using var source = NpgsqlDataSource.Create($"{TestStore.database};Search Path={tables}");
        // Makes the database refuse the next Write, while the table of best results still works.
        await using (var command = source.CreateCommand("drop table board_entries")) await command.ExecuteNonQueryAsync();
        store.leaderboardStore.Write(1, [1], 1);
        store.leaderboardStore.WriteBest(1, person: 1, 100);
        // The result may be saved only after WriteBest has returned, so the test polls for it.
        Assert.True(SpinWait.SpinUntil(() => store.leaderboardStore.ReadBest(1, 1).Count > 0, TestTimeout.Longest));
    }

    [DatabaseFact]
    public async Task MatchIsDeletedWhenNoPlayerRemembersIt()
    {
        using var store = TestStore.Open();
        // Player 1 gets two matches more than are remembered, so 1 and 2 drop off that list. Match
        // 1 stays because player 2 remembers it, and match 2 because of its beaten rating.
        for (var id = 1; id <= RecordedMatch.Remembered + 2; id++)
            await store.Write(new RecordedMatch(id, id == 1 ? [1, 2] : [1], [1], [2]) { time = id, beatenRating = id == 2 ? 100 : null });
        Assert.Equal(Enumerable.Range(3, RecordedMatch.Remembered).Reverse(), (await store.ReadMatches(1)).Select(match => (int)match.id));
        Assert.Equal(1, Assert.Single(await store.ReadMatches(2)).id);
        Assert.Equal(2, Assert.Single(await store.ReadBestMatches(since: 0)).id);
        // Takes the last player from match 1. Match 2 has no player left either, but still counts
        // among the best.
        await store.DeleteMatches(2);
        Assert.Null(await store.FindMatch(1));
        Assert.NotNull(await store.FindMatch(2));
    }
}

/// <summary>Marks tests that only run if there is a test database.</summary>
internal sealed class DatabaseFactAttribute : FactAttribute
{
    /// <summary>
    /// xUnit runs a test whose Skip is null, and otherwise shows the text as the reason.
    /// </summary>
    public DatabaseFactAttribute() => Skip = TestStore.database == null ? "VELMORA_TEST_DATABASE names no database" : null;
}
