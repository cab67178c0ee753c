using System.Diagnostics;
using Server.People;
using Server.Store;
using VL2.ServerApi;

namespace Server.Tests.Store;

public sealed class KilledServerTests : IDisposable
{
    private readonly TestFolder folder = new();
    private readonly Random chance = new(1);
    private readonly Sender[] people;

    public KilledServerTests()
    {
        people = [.. Enumerable.Range(0, 1000).Select(_ => new Sender())];
        foreach (var person in people) person.friend = chance.Next(people.Length);
    }

    public void Dispose() => folder.Dispose();

    /// <summary>
    /// The requests of each player are numbered, and each answer must contain that number: a lower one means that an answered request was lost, a
    /// higher one that a request was executed twice. After a kill each player repeats the unanswered request. Each request sends a coin to somebody.
    /// </summary>
    [Fact]
    public async Task NothingIsLostOrDoneTwiceWhenTheServerIsKilled()
    {
        for (var kills = 0; kills < TestLength.Of(5); kills++)
        {
            using var server = Start();
            var (works, delay) = (new TaskCompletionSource(), chance.Next(300));
            var end = Task.Run(async () =>
            {
                if (kills % 4 > 0) await works.Task; // otherwise the server can also be killed while it starts
                await Task.Delay(delay);
                server.Kill();
            });
            await ReceiveAnswers(server, person =>
            {
                works.TrySetResult();
                Press(server, person);
            });
            await end;
        }

        using (var server = Start())
        {
            server.StandardInput.Close(); // this server ends after it has answered
            await ReceiveAnswers(server, _ => { });
        }
        using var store = new SqliteStore(folder.path);
        var players = new Server.People.PlayerRepository(store, TimeProvider.System);
        foreach (var (name, person) in people.Index())
        {
            var id = (await store.Find($"{name}"))!.Value;
            Assert.Equal(person.coins, (await players.Read(id))!.balance.GetValueOrDefault(Currency.Gold) + await players.CountLetters(id));
        }
    }

    /// <summary>Starts the server, and sends a request from each player.</summary>
    private Process Start()
    {
        var server = Process.Start(new ProcessStartInfo("dotnet", [typeof(KillableServer).Assembly.Location, folder.path])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        })!;
        for (var name = 0; name < people.Length; name++) Press(server, name);
        return server;
    }

    private void Press(Process server, int name)
    {
        try
        {
            server.StandardInput.WriteLine($"{name} {people[name].press} {people[name].friend}");
        }
        catch (IOException) { } // the server is already dead
    }

    private async Task ReceiveAnswers(Process server, Action<int> onAnswer)
    {
        while (await server.StandardOutput.ReadLineAsync() is { } line)
        {
            if (line.Split(' ') is not [var name, var idempotencyKey, var friend, var count]) continue; // cut off by the kill
            Assert.Equal(idempotencyKey, count);
            people[int.Parse(friend)].coins++;
            var person = people[int.Parse(name)];
            (person.press, person.friend) = (person.press + 1, chance.Next(people.Length));
            onAnswer(int.Parse(name));
        }
        await server.WaitForExitAsync();
    }

    private sealed class Sender
    {
        /// <summary>The number of the next request, and who gets its coin.</summary>
        public int press = 1, friend;

        /// <summary>The number of coins received from others.</summary>
        public int coins;
    }
}

/// <summary>
/// The test project run as a program: a small server that counts requests, for <see cref="KilledServerTests"/>. It reads lines like "ann press bob":
/// with this request Ann sends a coin to Bob. Each answer contains the number of requests from that player.
/// </summary>
internal static class KillableServer
{
    public static async Task Main(string[] arguments)
    {
        using var server = new GameServer(new SqliteStore(arguments[0]));
        var answers = new List<Task>();
        // Reads without waiting for its answers to be read: on Windows a few hundred answers fill the pipe, and both sides would wait for each other.
        while (Console.ReadLine() is { } line) answers.Add(Task.Run(() => Answer(line)));
        await Task.WhenAll(answers);

        async Task Answer(string line)
        {
            var (name, idempotencyKey, friend) = line.Split(' ') is [var first, var second, var third] ? (first, second, third)
                : throw new FormatException(line);
            var (id, receiver) = (await Find(name), await Find(friend));
            var count = await server.players.Change(id, idempotencyKey, person =>
            {
                var context = new CallContext(server, person);
                context.OpenLetters();
                context.Send(receiver, new Parcel { reward = [new Gold()] });
                return Task.FromResult((++person.experience).ToString());
            });
            Console.WriteLine($"{line} {count}");
        }

        async Task<long> Find(string name) => await server.players.Find(name) ?? (await server.players.SignIn(name, "token of " + name)).id;
    }
}
