using Npgsql;
using Server.Machines;
using Server.Tests.Store;
using VL2.ServerApi;

namespace Server.Tests.Machines;

/// <summary>Tests the messages that servers exchange through a database.</summary>
[Trait("Store", "any")]
public sealed class OtherServersTests : IDisposable
{
    private readonly GameServer[] servers = TestStore.OpenServers(3);

    private OtherServers first => servers[0].otherServers;
    private OtherServers second => servers[1].otherServers;

    public void Dispose() => Array.ForEach(servers, server => server.Dispose());

    /// <summary>Messages arrive even if they are too long for a database notification.</summary>
    [Fact]
    public void MessagesArriveInOrderAndOnlyAtTheirTarget()
    {
        var (received, other) = (new List<Word>(), new List<Word>());
        second.Subscribe<Word>((from, word)
            => received.Add(from == first.own ? word : throw new InvalidOperationException("Somebody else has said it")));
        servers[2].otherServers.Subscribe<Word>((_, word) => other.Add(word));
        Word[] said = [.. Enumerable.Range(0, 300).Select(i => new Word(i, new string('я', i % 100 == 99 ? 20_000 : i)))];
        foreach (var word in said) first.Send(word, word.number % 2 == 0 ? second.own : null);
        Assert.True(SpinWait.SpinUntil(() => received.Count == said.Length && other.Count == said.Length / 2, TestTimeout.Longest));
        Assert.Equal(said, received);
        Assert.Equal(said.Where(word => word.number % 2 == 1), other);
    }

    [Fact]
    public async Task RequestFailsWhenTheAskedServerStops()
    {
        Join(second);
        second.Answer<Word, int>(async word => word.number > 0 ? word.number + 1 : await new TaskCompletionSource<int>().Task);
        Assert.Equal(6, await first.Ask<Word, int>(new(5, ""), second.own));
        var answer = first.Ask<Word, int>(new(0, ""), second.own);
        servers[1].Dispose();
        await Assert.ThrowsAsync<IOException>(() => answer);
        Assert.Empty(first.all);
    }

    /// <summary>Leaderboards, names and avatars may have changed while a server was cut off.</summary>
    [DatabaseFact]
    public void AReconnectedServerReloadsSharedData()
    {
        var (ann, hasMissed, received) = (new Player(servers[0]), false, 0);
        second.Missed += () => hasMissed = true;
        second.Subscribe<Word>((_, word) => received = word.number);
        CutOff(second);
        ann.Call(Calls.Profile.SaveName, new ProfileNameTO { name = "Annabel" });
        Assert.True(SpinWait.SpinUntil(() => hasMissed && servers[1].names.Find("nnab", 1).Result.Length == 1, TestTimeout.Longest));
        first.Send(new Word(1, ""));
        Assert.True(SpinWait.SpinUntil(() => received == 1, TestTimeout.Longest));
    }

    [DatabaseFact]
    public async Task AnAnswerThatGetsLostIsAskedForAgain()
    {
        Join(second);
        var (isAsked, answer) = (new TaskCompletionSource(), new TaskCompletionSource<int>());
        second.Answer<Word, int>(_ =>
        {
            isAsked.TrySetResult();
            return answer.Task;
        });
        var asked = first.Ask<Word, int>(new(1, ""), second.own);
        await isAsked.Task;
        CutOff(first);
        answer.SetResult(5);
        Assert.Equal(5, await asked.WaitAsync(TestTimeout.Longest));
    }

    private void Join(OtherServers server)
    {
        server.Join(() => new(server.own, "localhost", 0, "", 0, false));
        Assert.True(SpinWait.SpinUntil(() => first.all.Count == 1, TestTimeout.Longest));
    }

    private static void CutOff(OtherServers server)
    {
        using var source = NpgsqlDataSource.Create($"{TestStore.database};Pooling=false");
        using var command = source.CreateCommand(
            $"select pg_terminate_backend(pid) from pg_locks where locktype = 'advisory' and objid = {server.own}");
        command.ExecuteNonQuery();
    }

    private sealed record Word(int number, string text);
}
