using System.Diagnostics;

namespace Server.Tests.Store;

public sealed class KilledServerTests
{
    private static readonly string[] names = ["ann", "bob", "cleo", "dan"];

    /// <summary>
    /// Everybody's presses are numbered, so the answer to each has to be its number: one less, and something answered was lost; one
    /// more, and something happened twice. After a kill each repeats the press that wasn't answered.
    /// </summary>
    [Fact]
    public async Task NothingIsLostOrDoneTwiceWhenTheServerIsKilled()
    {
        using var folder = new TestFolder();
        var (chance, presses, answered) = (new Random(1), names.ToDictionary(name => name, _ => 1), 0);
        for (var kills = 0; kills < TestLength.Of(5); kills++)
        {
            var start = new ProcessStartInfo("dotnet", [typeof(KillableServer).Assembly.Location, folder.path])
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
            };
            using var server = Process.Start(start)!;
            foreach (var (name, press) in presses) server.StandardInput.WriteLine($"{name} {press}");
            var works = new TaskCompletionSource();
            var end = Task.Run(async () =>
            {
                if (kills % 4 > 0) await works.Task; // else the kill can hit the start, too
                await Task.Delay(chance.Next(300));
                server.Kill();
            });
            while (await server.StandardOutput.ReadLineAsync() is { } line)
            {
                if (line.Split(' ') is not [var name, var press, var count]) continue; // cut by the kill
                Assert.Equal(press, count);
                answered++;
                works.TrySetResult();
                presses[name]++;
                try
                {
                    server.StandardInput.WriteLine($"{name} {presses[name]}");
                }
                catch (IOException) { } // it's dead already
            }
            await end;
            await server.WaitForExitAsync();
        }
        Assert.True(answered > 0);
    }
}
