using System.Security.Cryptography;
using Server.Store;

namespace Server.People;

/// <summary>
/// All people that the server knows. What is done to one of them waits for what was begun before, and is saved before anybody
/// hears of it. Nothing remains of a call that fails.
/// </summary>
public sealed class Everybody
{
    private const int Devices = 8;

    private readonly IStore store;
    private readonly Clock clock;
    private readonly Queues<long> queues = new();
    private readonly Queues<string> newcomers = new();
    private volatile Present present = new();

    public Everybody(IStore store, Clock clock)
    {
        (this.store, this.clock) = (store, clock);
        // calls that have begun before put their people back where nobody looks any more
        store.Mended += () => present = new Present();
    }

    /// <summary>The person with this <see cref="Key"/>.</summary>
    public long? Find(string key) => store.Find(key);

    /// <summary>A copy: what is done to it changes nobody.</summary>
    public Person? Read(long id) => store.Read(id) is { } document ? PersonDocument.Read(document) : null;

    /// <summary>Reads a person and answers something about them.</summary>
    public async Task<string> Ask(long id, Func<Person, Task<string>> answer)
    {
        using var place = await queues.Enter(id);
        var (here, person) = Take(id);
        var text = await answer(person);
        if (person.hasChanged) await store.Write(Store.Change.Of(person, [.. person.keys]));
        here.PutBack(person);
        return text;
    }

    /// <summary>Changes a person. A repeat with the same press changes nothing, and gets the first answer again.</summary>
    public async Task<string> Change(long id, string? press, Func<Person, Task<string>> change)
    {
        using var place = await queues.Enter(id);
        var (here, person) = Take(id);
        if (press != null && person.answers.Find(press) is { } earlier) return earlier;
        var keys = person.keys.ToArray();
        var answer = await change(person);
        if (press != null) person.answers.Add(press, answer);
        // whom nobody can find any more has left, and nothing of them is kept
        if (person.keys.Count == 0) person = new Person { id = id, clock = person.clock };
        await store.Write(Store.Change.Of(person, keys));
        here.PutBack(person);
        return answer;
    }

    /// <summary>Lets the person with this key in, who is new if nobody has it, and knows them by the token from then on.</summary>
    /// <param name="token">The key that it makes.</param>
    /// <param name="check">Throws when it isn't them.</param>
    public async Task<Admission> Admit(string key, string token, Action<Person>? check = null)
    {
        using var place = await newcomers.Enter(key);
        if (Find(key) is not { } id)
        {
            var seed = BitConverter.ToUInt64(RandomNumberGenerator.GetBytes(8));
            var newcomer = new Person { id = FindFreeId(), chance = seed, keys = [key, token] };
            newcomer.clock.Follow(clock.Now());
            check?.Invoke(newcomer);
            await store.Write(Store.Change.Of(newcomer));
            return new Admission(newcomer.id, isNew: true);
        }
        var restoredFrom = Read(id) is { isRestored: true } restored ? restored.clock.now : 0;
        await Change(id, null, person =>
        {
            check?.Invoke(person);
            var tokens = person.keys.FindAll(Key.IsToken);
            if (tokens.Count >= Devices) person.keys.Remove(tokens[0]);
            person.keys.Add(token);
            person.isRestored = false;
            return Task.FromResult("");
        });
        return new Admission(id, restoredFrom: restoredFrom);
    }

    private (Present here, Person person) Take(long id)
    {
        var here = present;
        var person = here.Take(id) ?? Read(id) ?? throw new KeyNotFoundException($"There is no person {id}");
        person.clock.Follow(clock.Now());
        person.hasChanged = false;
        return (here, person);
    }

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
