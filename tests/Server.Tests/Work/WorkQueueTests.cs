using Server.Store;
using Server.Tests.Battles.Played;
using VL2.ServerApi;

namespace Server.Tests;

public sealed class WorkQueueTests
{
    [Fact]
    public async Task NumberOfParallelJobsIsLimited()
    {
        var (workQueue, present, max) = (new WorkQueue(maxParallel: 2), 0, 0);
        await Task.WhenAll(Enumerable.Range(0, 50).Select(_ => workQueue.Do(() =>
        {
            lock (workQueue) max = int.Max(max, ++present);
            Thread.Sleep(1);
            lock (workQueue) present--;
        })));
        Assert.InRange(max, 1, 2);
    }

    /// <summary>While password checks wait for each other, other calls must still be answered.</summary>
    [Fact]
    public async Task PasswordChecksWaitForEachOtherButNotOtherCalls()
    {
        using var server = new GameServer(new MemoryStore(), records: SeededMatch.records, owner: new() { wantsAccounts = true });
        using var end = new ManualResetEventSlim();
        var other = (await server.guard.FindQueue("", "")).Do(end.Wait);
        var entering = SignIn("Ann");
        Assert.Contains("\"error\":null", await server.calls.Answer(new(Calls.SignIn.CheckServer.path), """{"i":-1,"data":null}"""));
        Assert.NotSame(entering, await Task.WhenAny(entering, Task.Delay(300)));
        end.Set();
        await other;
        Assert.Contains("\"error\":null", await entering);

        Task<string> SignIn(string name) => server.calls.Answer(new(Calls.SignIn.Authorize.path),
            JSON.Serialize(new RequestData<ModelTO>(new AuthTO { authType = (byte)AuthTO.AuthType.EMAIL, email = name, password = "her secret" })));
    }
}
