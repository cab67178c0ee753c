using Server.People;
using Server.Store;

namespace Server.Tests.Store;

/// <summary>
/// The test project run as a program: a small server that counts presses, for <see cref="KilledServerTests"/>. It reads lines like "ann
/// press" and answers each with the number of the person's presses.
/// </summary>
internal static class KillableServer
{
    public static async Task Main(string[] arguments)
    {
        using var store = new SqliteStore(arguments[0]);
        var people = new Everybody(store, new Clock());
        var answers = new List<Task>();
        while (Console.ReadLine() is { } line) answers.Add(Answer(line));
        await Task.WhenAll(answers);

        async Task Answer(string line)
        {
            var (name, press) = line.Split(' ') is [var first, var second] ? (first, second) : throw new FormatException(line);
            var id = people.Find(name) ?? (await people.Admit(name, "token of " + name, person => person.chance = 0)).id;
            var count = await people.Change(id, press, person => Task.FromResult((++person.chance).ToString()));
            Console.WriteLine($"{line} {count}");
        }
    }
}
