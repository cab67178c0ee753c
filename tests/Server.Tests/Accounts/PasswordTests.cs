using Server.Accounts;
using Server.People;
using Server.Tests.Battles.Played;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Accounts;

/// <summary>Tests for a server with names and passwords: only the owner of an account may get in.</summary>
[Trait("Store", "any")]
public sealed class PasswordTests : IDisposable
{
    private const string Home = "1.1.1.1", Strange = "2.2.2.2";

    private readonly GameServer server;
    private long time = 1_000_000;

    public PasswordTests()
        => server = new(TestStore.Open(), new SimulatedClock(() => time), records: SeededMatch.records, owner: new() { wantsAccounts = true });

    public void Dispose() => server.Dispose();

    [Fact]
    public async Task AccountNameRequiresItsPassword()
    {
        var ann = await Enter("Ann", "her secret");
        Assert.True(ann.isNew);
        Assert.Equal((ann.userId, false), await Enter(" ann", "her secret") is var again ? (again.userId, again.isNew) : default);
        Assert.Equal("WrongPassword", await Fail("ann", "a wrong one"));
    }

    [Theory]
    [InlineData("x", false)]
    [InlineData("the hash of it", true)]
    public async Task ShortNewPasswordIsRefused(string password, bool isShort)
    {
        Assert.Equal("PasswordShort", await Fail("Ann", password, isShort: isShort));
        await Enter("Ann", "her secret");
        Assert.Equal("PasswordShort", await Fail("Ann", "her secret", password, isShort: isShort));
    }

    [Fact]
    public async Task WrongPasswordsFromElsewhereDoNotLockTheOwnerOut()
    {
        await Enter("Ann", "her secret");
        for (var i = 0; i < 10; i++) Assert.Equal("WrongPassword", await Fail("Ann", "guess " + i, address: Strange));
        Assert.Equal("TooManyTries", await Fail("Ann", "her secret", address: Strange));
        await Enter("Ann", "her secret", address: "3.3.3.3"); // a new address for her
        for (var i = 0; i < 90; i++) await server.guard.passwordAttempts.Take(Key.OfAccount("Ann"), $"4.4.4.{i}");
        Assert.Equal("TooManyTries", await Fail("Ann", "her secret", address: "5.5.5.5"));
        await Enter("Ann", "her secret");

        time += 60_000;
        await Enter("Ann", "her secret", address: Strange);
    }

    /// <summary>Otherwise tries that were counted meanwhile would lock players out until the wrong date.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(3000)]
    public async Task CorrectingTheClockDoesntLockPlayersOut(int daysAhead)
    {
        var right = time = 1_800_000_000_000;
        time += (long)TimeSpan.FromDays(daysAhead).TotalMilliseconds;
        for (var i = 0; i < 2; i++) await Enter("Ann", "her secret"); // the first time creates the account
        Assert.NotNull(server.guard.giftAttempts.Find(1, Home, () => "a gift"));
        time = right;
        await Enter("Ann", "her secret");
        Assert.NotNull(server.guard.giftAttempts.Find(1, Home, () => "a gift"));
    }

    /// <summary>Each server could treat the other's count as an error, and reset it.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(100)]
    public async Task ServersWithDifferentClocksShareTheLimitOfAttempts(int hoursAhead)
    {
        var (store, tries, guesses) = (TestStore.Open(), 0, 0);
        var guards = Array.ConvertAll([0, hoursAhead], hours =>
        {
            var clock = new SimulatedClock(() => 1_800_000_000_000 + hours * 3_600_000L);
            return new BruteForceGuard(clock, new(store, clock), store);
        });
        for (var i = 0; i < 100; i++)
        {
            guards[i % 2].giftAttempts.Find<string>(1, Strange, () =>
            {
                guesses++;
                return null;
            });
            try
            {
                await guards[i % 2].passwordAttempts.Take("Ann", Strange);
                tries++;
            }
            catch (RefusedException) { }
        }
        Assert.InRange(tries, 10, 30);
        Assert.InRange(guesses, 10, 30);
    }

    /// <summary>Expired counts are deleted now and then, but the clock of another server may be behind.</summary>
    [Fact]
    public void ExpiredAttemptsAreKeptForServersWithASlowerClock()
    {
        const long Now = 1_800_000_000_000, Later = Now + 3_600_000;
        var attemptCounters = TestStore.Open().passwordAttempts;
        Assert.True(attemptCounters.TryAdd("Ann", Now, 5, Now + 5));
        for (var i = 0; i < 1000; i++) attemptCounters.TryAdd("Bob", Later, 1, Later + 10);
        Assert.Equal(Now + 5, attemptCounters.Get("Ann"));
    }

    /// <summary>A person who keeps creating accounts must not lock out those who already have one.</summary>
    [Fact]
    public async Task NewAccountsPerAddressAreLimited()
    {
        await Enter("Ann", "her secret");
        for (var i = 1; i < 100; i++) server.guard.passwordAttempts.CountNewAccount(Home);
        Assert.Equal("TooManyTries", await Fail("Bob", "his secret"));
        await Enter("Ann", "her secret");
        await Enter("Bob", "his secret", address: Strange);
    }

    [Fact]
    public async Task ManySignInsFromOneAddressDoNotDelayOtherAddresses()
    {
        var (isThere, end) = (new TaskCompletionSource(), new TaskCompletionSource());
        var first = Task.Run(async () =>
        {
            using var heldLock = await server.guard.addresses.Enter(Home);
            isThere.SetResult();
            await end.Task;
        });
        await isThere.Task;
        var pupils = Enumerable.Range(1, 15).Select(i => Enter($"Pupil {i}", "their secret")).ToArray();
        await Enter("Ann", "her secret", address: Strange).WaitAsync(TestTimeout.Longest);
        Assert.DoesNotContain(pupils, pupil => pupil.IsCompleted);
        end.SetResult();
        await first;
        await Task.WhenAll(pupils);
    }

    /// <summary>
    /// Any number of strangers may want an account. And correct passwords don't use up tries, so some players could sign in again and again from the
    /// same address.
    /// </summary>
    [Theory]
    [InlineData("Bob", "Ann")]
    [InlineData("Ann", "Bob")]
    public async Task NewAndExistingAccountsDoNotWaitForEachOther(string busy, string other)
    {
        await Enter("Ann", "her secret");
        using var end = new ManualResetEventSlim();
        var others = (await server.guard.FindQueue(Key.OfAccount(busy), Home)).Do(end.Wait);
        await Enter(other, "her secret").WaitAsync(TestTimeout.Longest);
        end.Set();
        await others;
    }

    [Fact]
    public async Task PasswordGuessesDoNotDelayTheOwner()
    {
        var ann = await Enter("Ann", "her secret");
        using var end = new ManualResetEventSlim();
        var others = (await server.guard.FindQueue(Key.OfAccount("Ann"), Strange)).Do(end.Wait); // makes the guess wait as long as the test wants
        var guess = Fail("Ann", "a guess of it", address: Strange);
        await Task.Delay(100); // time for the guess to start
        Assert.Null((await Ask(Calls.Matches.FindMatchServer, ann.token).WaitAsync(TestTimeout.Longest)).error);
        Assert.False(guess.IsCompleted);
        end.Set();
        await others;
        Assert.Equal("WrongPassword", await guess);
    }

    [Fact]
    public async Task ANewPasswordEndsAllOtherSessions()
    {
        var (thief, ann) = (await Enter("Ann", "her secret"), await Enter("Ann", "her secret"));
        var ticket = (await Ask(Calls.Matches.FindMatchServer, thief.token)).data!.ticket!;
        var connection = Connect(ticket);
        Assert.Equal("Connected", ReadMessages(connection));

        Assert.Equal("WrongPassword", await Fail("Ann", "a guess of it", "his own secret"));
        Assert.Equal("", ReadMessages(connection));
        var again = await Enter("Ann", "her secret", "her new secret");
        Assert.Equal(ann.userId, again.userId);
        Assert.True(SpinWait.SpinUntil(() => ReadMessages(connection) == "Int.onDisconnect", TestTimeout.Longest));
        Assert.StartsWith("Disconnected", ReadMessages(Connect(ticket)));
        foreach (var token in new[] { thief.token, ann.token })
            Assert.Equal(ErrorCode.NOT_AUTHORIZED, (await Ask(Calls.Matches.FindMatchServer, token)).error!.code);
        Assert.Equal("Connected", ReadMessages(Connect((await Ask(Calls.Matches.FindMatchServer, again.token)).data!.ticket!)));
        Assert.Equal("WrongPassword", await Fail("Ann", "her secret"));

        // the game repeats the request because the answer was lost
        await Enter("Ann", "her secret", "her new secret");
    }

    [Fact]
    public async Task LogOutEndsOnlyItsOwnSession()
    {
        var (shared, own) = (await Enter("Ann", "her secret"), await Enter("Ann", "her secret"));
        Assert.Null((await Ask(Calls.Matches.FindMatchServer, shared.token)).error);
        await Ask(Calls.SignIn.LogOut, token: null, new TokenTO { token = shared.token });
        Assert.Equal(ErrorCode.NOT_AUTHORIZED, (await Ask(Calls.Matches.FindMatchServer, shared.token)).error!.code);
        Assert.Null((await Ask(Calls.Matches.FindMatchServer, own.token)).error);
    }

    [Fact]
    public async Task AStolenTokenDoesNotDeleteTheAccount()
    {
        var ann = await Enter("Ann", "her secret");
        foreach (var password in new[] { null, "a guess of it" })
            Assert.Equal("WrongPassword", (await Ask(Calls.Profile.Delete, ann.token, new DeleteAccountTO { password = password })).error!.key);
        Assert.Equal("WrongPassword", (await Ask(Calls.Profile.Delete, ann.token)).error!.key);
        Assert.Null((await Ask(Calls.Profile.Delete, ann.token, new DeleteAccountTO { password = "her secret" })).error);
        Assert.True((await Enter("Ann", "somebody else's")).isNew);
    }

    private async Task<AuthResponseTO> Enter(string name, string password, string? newPassword = null, string address = Home)
    {
        var answer = await SignIn(name, password, newPassword, address, isShort: false);
        Assert.Null(answer.error);
        return answer.data!;
    }

    /// <returns>The reason for which the server refuses.</returns>
    private async Task<string> Fail(string name, string password, string? newPassword = null, string address = Home, bool isShort = false)
        => (await SignIn(name, password, newPassword, address, isShort)).error!.key!;

    private Task<ResponseData<AuthResponseTO>> SignIn(string name, string password, string? newPassword, string address, bool isShort)
        => Ask(Calls.SignIn.Authorize, token: null, new AuthTO
        {
            authType = (byte)AuthTO.AuthType.EMAIL, email = name, password = password, newPassword = newPassword, isPasswordShort = isShort,
        }, address);

    private async Task<ResponseData<TAnswer>> Ask<TRequest, TAnswer>(Call<TRequest, TAnswer> call, string? token, ModelTO? request = null,
        string address = Home)
        => JSON.Deserialize<ResponseData<TAnswer>>(
            await server.calls.Answer(new(call.path, token) { callOrigin = new(address) }, JSON.Serialize(new RequestData<ModelTO>(request))))!;

    private LocalConnection Connect(string ticket)
    {
        var connection = new LocalConnection(server.matches.Accept, () => 0);
        connection.Connect(new("", 0, ticket));
        return connection;
    }

    /// <summary>The names of all messages since the last call.</summary>
    private static string ReadMessages(LocalConnection connection)
    {
        var heard = new List<string>();
        while (connection.TryReceive(out var message, out _)) heard.Add(message.func);
        return string.Join(' ', heard);
    }
}
