using Server.People;
using Server.Store;

namespace Server.Tests.Store;

/// <summary>
/// The test project run as a program: a small server that counts presses, for <see cref="KilledServerTests"/>. It reads lines like "ann
/// press bob": with this press Ann sends Bob a coin. It answers each with the number of the person's presses.
/// </summary>
internal static class KillableServer
{
    public static async Task Main(string[] arguments)
    {
        using var server = new GameServer(new SqliteStore(arguments[0]));
        var answers = new List<Task>();
        while (Console.ReadLine() is { } line) answers.Add(Answer(line));
        await Task.WhenAll(answers);

        async Task Answer(string line)
        {
            var (name, press, friend) = line.Split(' ') is [var first, var second, var third] ? (first, second, third)
                : throw new FormatException(line);
            var (id, receiver) = (await Find(name), await Find(friend));
            var count = await server.people.Change(id, press, person =>
            {
                var turn = new Turn(server, person);
                turn.OpenLetters();
                turn.Send(receiver, new Parcel { reward = [new Gold()] });
                return Task.FromResult((++person.experience).ToString());
            });
            Console.WriteLine($"{line} {count}");
        }

        async Task<long> Find(string name) => await server.people.Find(name) ?? (await server.people.Admit(name, "token of " + name)).id;
    }
}
