using System.Security.Cryptography;
using Server.Store;

namespace Server.People;

/// <summary>All people that the server knows. Whatever is done to one of them waits for what was begun before.</summary>
public sealed class Everybody(IStore store)
{
    private const int Devices = 8;

    private readonly Queues<long> queues = new();
    private readonly Queues<string> newcomers = new();

    /// <summary>The person with this <see cref="Key"/>.</summary>
    public long? Find(string key) => store.Find(key);

    /// <summary>A copy: what is done to it changes nobody.</summary>
    public Person? Read(long id) => store.Read(id) is { } document ? PersonDocument.Read(document) : null;

    /// <summary>Reads a person and answers something about them.</summary>
    public async Task<string> Ask(long id, Func<Person, Task<string>> answer)
    {
        using var place = await queues.Enter(id);
        return await answer(ReadKnown(id));
    }

    /// <summary>
    /// Changes a person. The document is read anew each time and saved at the end, so nothing remains of what fails before. A repeat with
    /// the same press changes nothing, and gets the first answer again.
    /// </summary>
    public async Task<string> Change(long id, string? press, Func<Person, Task<string>> change)
    {
        using var place = await queues.Enter(id);
        if (press != null && store.ReadAnswer(id, press) is { } earlier) return earlier;
        var person = ReadKnown(id);
        var keys = person.keys.ToArray();
        var answer = await change(person);
        await store.Write(Store.Change.Of(person, keys) with { press = press, answer = answer });
        return answer;
    }

    /// <summary>Lets the person with this key in, who is new if nobody has it, and knows them by the token from then on.</summary>
    public async Task<(long id, bool isNew)> Admit(string key, string token)
    {
        using var place = await newcomers.Enter(key);
        if (Find(key) is { } known)
        {
            await Change(known, null, person =>
            {
                var tokens = person.keys.FindAll(Key.IsToken);
                if (tokens.Count >= Devices) person.keys.Remove(tokens[0]);
                person.keys.Add(token);
                return Task.FromResult("");
            });
            return (known, false);
        }
        var newcomer = new Person { id = FindFreeId(), chance = BitConverter.ToUInt64(RandomNumberGenerator.GetBytes(8)), keys = [key, token] };
        await store.Write(Store.Change.Of(newcomer, []));
        return (newcomer.id, true);
    }

    private Person ReadKnown(long id) => Read(id) ?? throw new KeyNotFoundException($"There is no person {id}");

    /// <summary>Drawn, not counted: an id never comes again, even if the newest people are lost with a damaged disk.</summary>
    private long FindFreeId()
    {
        while (true)
        {
            var id = RandomNumberGenerator.GetInt32(100_000_000, int.MaxValue);
            if (store.Read(id) == null) return id;
        }
    }
}
