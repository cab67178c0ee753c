using Server.People;
using Server.Store;
using Server.Tests.Battles.Matchmaking;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Machines;

/// <summary>Two servers share their players, whose calls reach either of them.</summary>
[Trait("Store", "any")]
public sealed class ClusterDatabaseTests : IDisposable
{
    private readonly GameServer[] servers = TestStore.OpenServers(2);
    private readonly Player ann, bob;

    public ClusterDatabaseTests() => (ann, bob) = (new(servers[0]), new(servers[0]));

    public void Dispose() => Array.ForEach(servers, server => server.Dispose());

    [Fact]
    public async Task ChangesOnOneServerAreVisibleOnTheOther()
    {
        Player[] places = [ann, ann.At(servers[1])];
        for (var i = 0; i < 10; i++)
        {
            var data = $$"""{"c":{{i}}}""";
            places[i % 2].Do(Calls.Profile.SetSharedData, new ProfileSetSharedDataTO { data = data });
            places[i % 2].Do(Calls.Profile.SaveClientData, new BinDataTO { binData = data });
            var other = servers[(i + 1) % 2].players;
            Assert.StartsWith(data[..^1], await other.Ask(ann.id, person => Task.FromResult(person.sharedData!)));
            Assert.Equal(data, await other.Ask(ann.id, async person => await other.ReadMemory(person)));
        }
        places[0].Do(Calls.Friends.Add, new IdTO { id = bob.id });
        bob.At(servers[1]).Do(Calls.Friends.Add, new IdTO { id = ann.id });
        foreach (var place in places) // the letters have arrived on each server
        {
            place.Do(Calls.Friends.GetAll);
            Assert.Equal("Both", await place.server.players.Ask(ann.id, person => Task.FromResult($"{person.friends.Single().connection}")));
        }
    }

    /// <summary>If the first server doesn't answer in time, the same request is repeated on the other one. It counts once.</summary>
    [Fact]
    public async Task SimultaneousChangesAreAllAppliedOnce()
    {
        await Task.WhenAll(Enumerable.Range(0, 20).Select(i => Task.Run(() => servers[i % 2].players.Change(ann.id, $"press {i / 2}", person =>
        {
            person.experience++;
            return Task.FromResult("");
        }))));
        Assert.Equal(10, (await servers[0].players.Read(ann.id))!.experience);
    }

    /// <summary>Otherwise each additional server would allow the same number of wrong guesses again.</summary>
    [Fact]
    public void GuessesAreCountedAcrossServers()
    {
        const int Tries = 4;
        var before = servers[0].guard.giftAttempts.CountLeft(ann.id, "somewhere");
        for (var i = 0; i < Tries; i++) servers[i % 2].guard.giftAttempts.Find<object>(ann.id, "somewhere", () => null);
        Assert.All(servers, server => Assert.Equal(before - Tries, server.guard.giftAttempts.CountLeft(ann.id, "somewhere")));
    }

    [Fact]
    public void NameSearchAndNotificationsWorkAcrossServers()
    {
        var guest = new Guest(servers[1].matches, servers[1].matches.OpenTicket(bob.id));
        ann.Call(Calls.Profile.SaveName, new ProfileNameTO { name = "Annabel" });
        Await(() => IsFound("nnab"));
        ann.Call(Calls.Profile.SaveName, new ProfileNameTO { name = "Belinda" });
        Await(() => IsFound("elin") && !IsFound("nnab"));
        Await(() => servers[0].matches.IsOnline(bob.id)); // the other server is notified a moment after the connection was opened
        ann.Do(Calls.Friends.Add, new IdTO { id = bob.id });
        Await(() => guest.Receive().Contains(MessageName.UpdateProfile));

        bool IsFound(string part) => servers[1].names.Find(part, 1).Result.Length == 1;
    }

    /// <summary>
    /// Two servers handle calls at almost the same moment: the first one reports what it has saved after the second one has saved newer data.
    /// </summary>
    [Fact]
    public async Task OutdatedReportsOfOtherServersAreIgnored()
    {
        var id = ann.id;
        await Save(servers[0], 100, "Annabel");
        var early = (await servers[0].players.Read(id))!;
        await Save(servers[1], 200, "Belinda");
        Await(() => IsNew(servers[0]));
        servers[0].leaderboards.Update(early);
        servers[0].names.Update(early);
        bob.Call(Calls.Profile.SaveName, new ProfileNameTO { name = "Corin" });
        Await(() => servers[1].names.Find("orin", 1).Result.Length == 1); // ensures that all earlier messages have arrived
        Assert.All(servers, server => Assert.True(IsNew(server)));

        Task Save(GameServer server, int rating, string name) => server.players.Change(id, null, person =>
        {
            server.Begin(person);
            person.keys.RemoveAll(Key.IsName);
            person.keys.Add(Key.OfName(name));
            person.statistic.seasons.Clear();
            person.statistic.seasons.Add(new() { id = person.season.id, rating = rating });
            return Task.FromResult("");
        });

        bool IsNew(GameServer server) => server.leaderboards.GetPlace(id).rating == 200 && server.names.Find("elin", 1).Result.Length == 1;
    }

    [Fact]
    public async Task LeaderboardIsCompleteAfterRepeatedDisconnects()
    {
        var (store, otherServers) = (TestStore.Open(), new InProcessServers([]));
        var person = new Person { id = 5, keys = ["ann"] };
        person.season.id = 1;
        person.statistic.seasons.Add(new() { id = 1, rating = 100 });
        await store.Write(Change.Of(person));
        using var leaderboards = new Leaderboards(store, new(store, TimeProvider.System), otherServers, () => 1);
        for (var i = 0; i < 20; i++) otherServers.BeCutOff();
        otherServers.WaitForAll();
        await leaderboards.Get(season: 1, person.id); // waits for everything that is still being read
        Assert.Equal(100, leaderboards.GetPlace(person.id).rating);
    }

    /// <summary>
    /// A player is saved while a server starts. The server then reads its own change from the database, but must still report it to the others.
    /// </summary>
    [Fact]
    public async Task StartingServerReportsItsOwnChangesToOtherServers()
    {
        var (store, near) = (TestStore.Open(), new List<InProcessServers>());
        var (starting, other) = (new InProcessServers(near), new InProcessServers(near));
        var person = new Person { id = 5, keys = ["ann"], version = 1 };
        person.season.id = 1;
        person.statistic.seasons.Add(new() { id = 1, rating = 100 });
        await store.Write(Change.Of(person));
        using var leaderboards = new Leaderboards(store, new(store, TimeProvider.System), starting, () => 1);
        using var others = new Leaderboards(new MemoryStore(), new(store, TimeProvider.System), other, () => 1);
        foreach (var known in new[] { leaderboards, others }) await known.Get(season: 1, person.id); // waits until everything is read
        leaderboards.Update(person);
        other.WaitForAll();
        Assert.Equal(100, others.GetPlace(person.id).rating);
    }

    private static void Await(Func<bool> hasHappened) => Assert.True(SpinWait.SpinUntil(hasHappened, TestTimeout.Longest));
}
