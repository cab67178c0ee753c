using Server.People;
using Server.Store;

namespace Server.Tests.People;

public sealed class MatchHistoryTests
{
    private const long Match = 5, Ann = 7;

    /// <summary>
    /// A match with a large custom map uses much memory. Many accounts at one address could request it until the server runs out of memory.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task MatchRecordsAreReadOneAtATimePerAddress(bool wantsGame)
    {
        using var store = new MemoryStore();
        var history = new MatchHistory(store, new(store, new SimulatedClock(() => 0)));
        await history.Add(new() { matchId = Match, players = [new() { userInfo = new() { userId = Ann } }] },
            new() { match = new() { connectedPlayers = [new() { user = new() { id = Ann } }] } });
        var (reading, goOn) = (0, new TaskCompletionSource());
        store.simulatedDelay = () =>
        {
            Interlocked.Increment(ref reading);
            return goOn.Task;
        };
        Task<object?>[] answers = [.. new[] { "here", "here", "there" }.Select(async address
            => wantsGame ? await history.FindGame(Match, address) : (object?)await history.Find(Match, address))];
        Assert.True(SpinWait.SpinUntil(() => reading >= 2, TestTimeout.Longest));
        Assert.Equal(2, reading);
        goOn.SetResult();
        Assert.All(await Task.WhenAll(answers), Assert.NotNull);
    }
}
