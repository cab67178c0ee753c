/*
 * Checks that PlayerRepository applies each change once and completely when calls repeat, overlap,
 * fail or reach different servers, and also tests the stored answers, the cache, the clock and the
 * random numbers of a person. xUnit creates the class anew for each test, so the constructor opens
 * a store and a repository each time. A second server is a second repository over the same store,
 * so the two can learn of each other's changes only there. Most tests sign in to get an id, run
 * callbacks through Change and judge by the answers or by a later Read.
 */
using Server.People;
using Server.Store;
using VL2.ServerApi;

namespace Server.Tests.People;

[Trait("Store", "any")]
public sealed class PlayerRepositoryTests
{
    private readonly IStore store = TestStore.Open();
    private readonly PlayerRepository players;
    /// <summary>
    /// The clocks read this field through a lambda at each use, so assigning it moves the time for
    /// repositories that already exist.
    /// </summary>
    private long time = 1_000_000;

    public PlayerRepositoryTests() => players = new PlayerRepository(store, new SimulatedClock(() => time));

    [Fact]
    public async Task ChangeWithARepeatedIdempotencyKeyIsAppliedOnce()
    {
        var id = (await players.SignIn("key", "token")).id;
        // Each callback would give a different answer, so a single distinct one proves that the
        // other 19 calls received the stored answer instead of running their own change.
        var answers = await Task.WhenAll(Enumerable.Range(0, 20).Select(i => Task.Run(() => players.Change(id, "same press", async person =>
        {
            // Gives up the thread in the middle of the change, so that the other calls get a
            // chance to interfere.
            await Task.Yield();
            person.name += "x";
            return "answer " + i;
        }))));
        Assert.Single(answers.Distinct());
        Assert.Equal("x", (await players.Read(id))!.name);
    }

    /// <summary>Both servers have the player in memory, and neither knows about the other.</summary>
    [Fact]
    public async Task TwoServersDontOverwriteEachOthersChanges()
    {
        PlayerRepository[] servers = [players, new PlayerRepository(store, new SimulatedClock(() => time))];
        // Even and odd calls go to different servers with the same key, so both may try to create
        // the player. Just one sign-in may report a new player, and all must end with the same id.
        var admissions = await Task.WhenAll(Enumerable.Range(0, 20).Select(i => Task.Run(() => servers[i % 2].SignIn("key", $"token {i}"))));
        Assert.Single(admissions, signInResult => signInResult.isNew);
        var id = Assert.Single(admissions.Select(signInResult => signInResult.id).Distinct());
        // Without an idempotency key no call counts as a repetition, so all 100 increments must
        // survive. A server that saved over a newer state would leave the experience below 100.
        await Task.WhenAll(Enumerable.Range(0, 100).Select(i => Task.Run(() => servers[i % 2].Change(id, null, async person =>
        {
            await Task.Yield();
            person.experience++;
            return "";
        }))));
        Assert.Equal(100, (await players.Read(id))!.experience);
    }

    /// <summary>
    /// Answers are saved with each call, so long ones must not pile up. A game that has lost an answer always asks for the last one.
    /// </summary>
    [Fact]
    public void OnlyTheLastLongAnswerIsStored()
    {
        var responses = new StoredResponses();
        foreach (var press in "abcdefghijklmnopqrst") responses.Add($"{press}", "short");
        // Of the 20 short answers the newest 16 remain: a to d are dropped, and e to t stay in
        // order.
        Assert.Equal("efghijklmnopqrst", string.Concat(responses.list.Select(storedResponse => storedResponse.idempotencyKey)));
        // A long answer pushes out all the short ones before it, and is itself pushed out by the
        // next answer, even a short one.
        responses.Add("long", new('x', 1_000_000));
        Assert.Equal("long", Assert.Single(responses.list).idempotencyKey);
        responses.Add("next", "short");
        Assert.Equal("next", Assert.Single(responses.list).idempotencyKey);
    }

    /// <summary>
    /// A server that was frozen for minutes continues with a call that its caller has repeated elsewhere, followed by many other calls.
    /// </summary>
    [Fact]
    public async Task ChangeWithAnOldIdempotencyKeyIsRefused()
    {
        var (id, other) = ((await players.SignIn("key", "token")).id, new PlayerRepository(store, new SimulatedClock(() => time)));
        // After these presses the experience is 80 and the last answer is "80". Repeating press 79
        // returns that answer and adds nothing.
        foreach (var press in Enumerable.Range(0, 80)) await Press(other, $"{press}");
        Assert.Equal("80", await Press(other, "79"));
        // Press 0 is too old for its answer to be returned, yet it must not run as a new change
        // either. The following press gives 81, which shows that the refused call added nothing
        // and that this server continues from the other's 80 presses.
        Assert.Equal(ErrorCode.ALREADY_HAVE, (await Assert.ThrowsAsync<RefusedException>(() => Press(players, "0"))).code);
        Assert.Equal("81", await Press(players, "80"));

        Task<string> Press(PlayerRepository server, string idempotencyKey)
            => server.Change(id, idempotencyKey, person => Task.FromResult($"{++person.experience}"));
    }

    [Fact]
    public async Task FailedChangeLeavesThePlayerUnchanged()
    {
        var id = (await players.SignIn("key", "token")).id;
        await players.Change(id, null, _ => Task.FromResult("")); // loads the player into memory
        await Assert.ThrowsAsync<InvalidOperationException>(() => players.Change(id, "press", person =>
        {
            person.name = "x";
            throw new InvalidOperationException();
        }));
        // The name is still null, so the change made before the exception was discarded. The
        // callback runs although the key is the same, so a failed call doesn't use up its key.
        Assert.Equal("second try", await players.Change(id, "press", person => Task.FromResult(person.name ?? "second try")));
    }

    /// <summary>Two calls that wait for each other would do so for ever, and the two players would be unreachable.</summary>
    [Fact]
    public async Task ACallOfOnePersonCantWaitForAnother()
    {
        var (ann, bob) = ((await players.SignIn("ann", "token of Ann")).id, (await players.SignIn("bob", "token of Bob")).id);
        await Assert.ThrowsAsync<InvalidOperationException>(() => players.Change(ann, null, async _ =>
        {
            // The nested call is made after a suspension, possibly on another thread, and must
            // still be recognised as part of Ann's call.
            await Task.Yield();
            return await players.Ask(bob, _ => Task.FromResult(""));
        }));
        // Neither player may stay locked after the refusal. Ann comes twice, to show that an
        // ordinary call also frees her again.
        foreach (var id in new[] { ann, bob, ann }) Assert.Equal("free", await players.Change(id, null, _ => Task.FromResult("free")));
    }

    [Fact]
    public void PersonCacheDropsOldEntries()
    {
        var (cache, ids) = (new PersonCache(), Enumerable.Range(0, 5000));
        foreach (var id in ids) cache.PutBack(new Person { id = id });
        Assert.NotNull(cache.Take(4999));
        // The bounds are loose on purpose of the test: the cache must forget many of the 5000
        // persons, but keep a useful number.
        Assert.InRange(ids.Count(id => cache.Take(id) != null), 500, 2000);
    }

    /// <summary>Each row contains the time of the system's clock, and the expected time of the person's own clock.</summary>
    [Fact]
    public async Task PersonClockNeverGoesBack()
    {
        var id = (await players.SignIn("key", "token")).id;
        // When the system's clock falls back to 500,000, the person's clock stays at 2,000,000. It
        // then runs at half speed, so 100 ms add 50, until the system's clock has overtaken it and
        // both agree again.
        foreach (var (system, expected) in new[] { (2_000_000, 2_000_000), (500_000, 2_000_000), (500_100, 2_000_050), (2_500_000, 2_500_000) })
        {
            time = system;
            Assert.Equal(expected.ToString(), await players.Change(id, null, person => Task.FromResult(person.clock.now.ToString())));
        }
    }

    [Fact]
    public void PersonRandomNumbersContinueFromTheStoredState()
    {
        var person = new Person { chance = 7 };
        var first = Draw(person, 6);
        person.chance = 7;
        // Each Draw creates a new Chance, so the second three numbers match only if the first
        // Chance left its state in the person.
        Assert.Equal(first, Draw(person, 3).Concat(Draw(person, 3)));
        Assert.Equal(6, first.Distinct().Count());

        static int[] Draw(Person person, int count)
        {
            var chance = new Chance(person);
            return [.. Enumerable.Range(0, count).Select(_ => chance.Next(1000))];
        }
    }
}
