using System.Diagnostics;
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
    /// Everybody's presses are numbered, so the answer to each has to be its number: one less, and something answered was lost; one
    /// more, and something happened twice. After a kill each repeats the press that wasn't answered. Each press sends somebody a coin.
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
                if (kills % 4 > 0) await works.Task; // else the kill can hit the start, too
                await Task.Delay(delay);
                server.Kill();
            });
            await HearAnswers(server, person =>
            {
                works.TrySetResult();
                Press(server, person);
            });
            await end;
        }

        using (var server = Start())
        {
            server.StandardInput.Close(); // this one ends when it has answered
            await HearAnswers(server, _ => { });
        }
        using var store = new SqliteStore(folder.path);
        var everybody = new Server.People.Everybody(store, new Clock());
        foreach (var (name, person) in people.Index())
        {
            var id = (await store.Find($"{name}"))!.Value;
            Assert.Equal(person.coins, (await everybody.Read(id))!.balance.GetValueOrDefault(Currency.Gold) + await everybody.CountLetters(id));
        }
    }

    /// <summary>Everybody presses at once.</summary>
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
        catch (IOException) { } // it's dead already
    }

    private async Task HearAnswers(Process server, Action<int> onAnswer)
    {
        while (await server.StandardOutput.ReadLineAsync() is { } line)
        {
            if (line.Split(' ') is not [var name, var press, var friend, var count]) continue; // cut by the kill
            Assert.Equal(press, count);
            people[int.Parse(friend)].coins++;
            var person = people[int.Parse(name)];
            (person.press, person.friend) = (person.press + 1, chance.Next(people.Length));
            onAnswer(int.Parse(name));
        }
        await server.WaitForExitAsync();
    }

    private sealed class Sender
    {
        /// <summary>What they do next, and who gets a coin by it.</summary>
        public int press = 1, friend;

        /// <summary>What others have sent them.</summary>
        public int coins;
    }
}
