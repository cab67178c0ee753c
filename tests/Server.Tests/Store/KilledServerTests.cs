using System.Diagnostics;
using Server.Store;
using VL2.ServerApi;

namespace Server.Tests.Store;

public sealed class KilledServerTests
{
    private const int People = 1000;

    private readonly Random chance = new(1);
    private readonly Dictionary<string, Sender> senders = Enumerable.Range(0, People).ToDictionary(i => "person" + i, _ => new Sender());

    /// <summary>
    /// Everybody's presses are numbered, so the answer to each has to be its number: one less, and something answered was lost; one
    /// more, and something happened twice. After a kill each repeats the press that wasn't answered. Each press sends somebody a coin.
    /// </summary>
    [Fact]
    public async Task NothingIsLostOrDoneTwiceWhenTheServerIsKilled()
    {
        using var folder = new TestFolder();
        foreach (var sender in senders.Values) sender.friend = DrawName();
        var kills = TestLength.Of(5);
        for (var round = 0; round <= kills; round++)
        {
            using var server = Start(folder);
            foreach (var (name, sender) in senders) server.StandardInput.WriteLine($"{name} {sender.press} {sender.friend}");
            if (round == kills) server.StandardInput.Close(); // this one may end by itself
            var works = new TaskCompletionSource();
            var end = Task.Run(async () =>
            {
                if (round == kills) return;
                if (round % 4 > 0) await works.Task; // else the kill can hit the start, too
                await Task.Delay(chance.Next(300));
                server.Kill();
            });
            while (await server.StandardOutput.ReadLineAsync() is { } line)
            {
                if (line.Split(' ') is not [var name, var press, var friend, var count]) continue; // cut by the kill
                Assert.Equal(press, count);
                works.TrySetResult();
                senders[friend].coins++;
                var sender = senders[name];
                (sender.press, sender.friend) = (sender.press + 1, DrawName());
                if (round == kills) continue;
                try
                {
                    server.StandardInput.WriteLine($"{name} {sender.press} {sender.friend}");
                }
                catch (IOException) { } // it's dead already
            }
            await end;
            await server.WaitForExitAsync();
        }
        using var store = new SqliteStore(folder.path);
        foreach (var (name, person) in senders)
        {
            var id = store.Find(name)!.Value;
            var opened = new Server.People.Everybody(store, new Clock()).Read(id)!.balance.GetValueOrDefault(Currency.Gold);
            Assert.Equal(person.coins, opened + store.ReadLetters(id).Length);
        }
    }

    private static Process Start(TestFolder folder) => Process.Start(new ProcessStartInfo("dotnet", [typeof(KillableServer).Assembly.Location, folder.path])
    {
        RedirectStandardInput = true,
        RedirectStandardOutput = true,
    })!;

    private string DrawName() => "person" + chance.Next(People);

    private sealed class Sender
    {
        /// <summary>What they do next.</summary>
        public int press = 1;
        public string friend = "";

        /// <summary>What others have sent them.</summary>
        public int coins;
    }
}
