using System.Collections.Concurrent;
using System.Security.Cryptography;
using KX.Engine;
using Server.Store;

namespace Server.People;

/// <summary>
/// All people that the server knows. What is done to one of them waits for what was begun before, and is saved before anybody
/// hears of it. Nothing remains of a call that fails.
/// </summary>
public sealed class Everybody
{
    /// <summary>
    /// How many characters of what the game remembers for somebody are held in memory. Longer texts are read each time. With all who are present
    /// together it takes 40 MB at most.
    /// </summary>
    private const int LongestHeldMemory = 10_000;

    private readonly IStore store;
    private readonly TimeProvider clock;
    private readonly KeyLocks<long> locks = new();
    private volatile PersonCache cache = new();

    /// <summary>Who has got letters since their last call, so that nobody else who is present has to look for any.</summary>
    private readonly ConcurrentDictionary<long, bool> receivers = new();

    /// <summary>Letters that have failed. A server that starts anew tries them again, since it may know better.</summary>
    private readonly ConcurrentDictionary<StoredLetter, bool> aside = new();

    /// <summary>Letters have just been saved for this person.</summary>
    public event Action<long>? LettersCame;

    /// <summary>A document has been saved, also that of somebody who has left.</summary>
    public event Action<Person>? Saved;

    public Everybody(IStore store, TimeProvider clock)
    {
        (this.store, this.clock) = (store, clock);
        // calls that have begun before put their people back where nobody looks any more
        store.Mended += () => cache = new PersonCache();
    }

    /// <summary>The person with this <see cref="Key"/>.</summary>
    public ValueTask<long?> Find(string key) => store.Find(key);

    /// <summary>A copy of somebody's document: what is done to it changes nobody.</summary>
    public async ValueTask<Person?> Read(long id)
        => await store.Read(id).ConfigureAwait(false) is { } document ? PersonDocument.Read(document) : null;

    /// <summary>Whether somebody has been here and wanted to be forgotten.</summary>
    public async ValueTask<bool> HasLeft(long id) => await store.Read(id) is { } document && PersonDocument.HasNoKeys(document);

    /// <summary>What the game remembers for somebody.</summary>
    public async ValueTask<string> ReadMemory(Person person)
    {
        if ((person.memory ?? person.savedMemory) is { } known) return known;
        var memory = await store.ReadMemory(person.id).ConfigureAwait(false) ?? "";
        Hold(person, memory);
        return memory;
    }

    /// <summary>How many letters wait for somebody. Nobody holds that person meanwhile, so it can be more in a moment.</summary>
    /// <param name="isSender">Only letters from these people are counted, if given.</param>
    public async ValueTask<int> CountLetters(long id, Predicate<long>? isSender = null)
        => (await store.ReadLetters(id).ConfigureAwait(false)).Count(letter => isSender == null || isSender(letter.sender));

    /// <summary>Reads a person and answers something about them.</summary>
    /// <param name="isSameCall">The call that asks has just changed the person. What other servers have done since then is for the next one.</param>
    public Task<string> Ask(long id, Func<Person, Task<string>> answer, bool isSameCall = false) => Do(id, async () =>
    {
        var (here, person) = await Take(id, isSameCall);
        var text = await answer(person);
        if (person.hasChanged) await Save(person, [.. person.keys]);
        here.PutBack(person);
        return text;
    });

    /// <summary>
    /// Changes a person. A repeat with the same press changes nothing, and gets the first answer again. When that is gone it is refused, since nobody
    /// waits for it any more.
    /// </summary>
    /// <param name="change">Answers with a record as JSON.</param>
    public Task<string> Change(long id, string? press, Func<Person, Task<string>> change) => Do(id, async () =>
    {
        var (here, person) = await Take(id);
        if (press != null && person.answers.Find(press) is { } earlier) return earlier;
        var keys = person.keys.ToArray();
        person.hasChanged = true;
        var answer = await change(person);
        if (press != null) person.answers.Add(press, answer);
        if (person.keys.Count == 0) person = Forget(person);
        await Save(person, keys);
        here.PutBack(person);
        return answer;
    });

    /// <summary>Changes a person without anything to answer.</summary>
    /// <inheritdoc cref="Change(long, string?, Func{Person, Task{string}})"/>
    public Task Change(long id, Action<Person> change, string? press = null) => Change(id, press, person =>
    {
        change(person);
        return Task.FromResult("");
    });

    /// <summary>Lets the person with this key in, who is new if nobody has it, and knows them by the token from then on.</summary>
    /// <param name="token">The key of the token that they get.</param>
    /// <param name="check">Throws when it isn't them.</param>
    public async Task<Admission> Admit(string key, string token, Action<Person>? check = null)
    {
        while (true)
        {
            try
            {
                return await Find(key) is { } id ? await LetIn(id, token, check) : await Create(key, token, check);
            }
            catch (Exception error) when (error is KeyTakenException or OutdatedException) { } // somebody has come at the same moment, maybe this one
        }
    }

    private async Task<Admission> LetIn(long id, string token, Action<Person>? check)
    {
        await Change(id, null, async person =>
        {
            check?.Invoke(person);
            Key.AddLatest(person.keys, token, Key.IsToken);
            await HoldName(person);
            return "";
        });
        return new Admission(id);
    }

    private async Task<Admission> Create(string key, string token, Action<Person>? check)
    {
        var seed = BitConverter.ToUInt64(RandomNumberGenerator.GetBytes(8));
        var newcomer = new Person { id = await FindFreeId(), chance = seed, keys = [key, token] };
        newcomer.clock.Follow(clock.GetDate());
        check?.Invoke(newcomer);
        await store.Write(Store.Change.Of(newcomer));
        return new Admission(newcomer.id, isNew: true);
    }

    /// <summary>
    /// Somebody comes from another server with all they have, and keeps their number, unless somebody here has it. If they have lived here before,
    /// what they had then is over.
    /// </summary>
    /// <param name="key">The key by which they will be found.</param>
    public async Task Receive(Person person, string key)
    {
        using var place = await locks.Enter(person.id);
        var earlier = await Read(person.id);
        if (earlier is { movedAt: 0 })
        {
            person.id = await FindFreeId();
            earlier = null;
        }
        else cache.Take(person.id);
        person.keys = [key];
        person.letters = earlier?.letters ?? person.letters;
        person.friends = earlier?.friends ?? person.friends;
        person.muted = earlier?.muted ?? person.muted;
        person.savedVersion = earlier?.savedVersion;
        person.version = Math.Max(person.version, earlier?.version + 1 ?? 0);
        await HoldName(person);
        await store.Write(Store.Change.Of(person, [.. earlier?.keys ?? []]));
    }

    /// <summary>
    /// Somebody's name is theirs again, unless another has taken it while they were away, or one that looks the same. Whoever was here before names
    /// had shapes gets that key, too.
    /// </summary>
    private async Task HoldName(Person person)
    {
        if (person.name is not { } name) return;
        foreach (var key in new[] { Key.OfName(name), Key.OfShape(name) })
            if (await Find(key) == null) person.keys.Add(key);
    }

    /// <summary>Somebody whom nobody can find any more has left, and nothing of them is kept.</summary>
    private static Person Forget(Person person)
        => new()
        {
            id = person.id, version = person.version, savedVersion = person.savedVersion, clock = person.clock, letters = person.letters, memory = "",
        };

    /// <summary>
    /// Waits for earlier calls of this person. When one of their letters fails, the call begins anew without it; and when somebody else has saved
    /// them meanwhile, with what they are now.
    /// </summary>
    private async Task<string> Do(long id, Func<Task<string>> call)
    {
        using var place = await locks.Enter(id);
        while (true)
            try
            {
                return await call();
            }
            catch (BadLetterException bad)
            {
                Log.Error($"A {bad.letter.kind} from {bad.letter.sender} to {id} can't be opened", bad.InnerException);
                aside[bad.letter] = true;
            }
            catch (OutdatedException) { }
    }

    /// <summary>What the game remembers is held beside the person, so it is gone with them as soon as another server has saved them.</summary>
    private static void Hold(Person person, string memory) => person.savedMemory = memory.Length <= LongestHeldMemory ? memory : null;

    /// <param name="keys">The keys by which the person could be found until now.</param>
    private async Task Save(Person person, string[] keys)
    {
        var change = Store.Change.Of(person, keys);
        await store.Write(change);
        if (person.memory is { } memory) Hold(person, memory);
        (person.memory, person.savedVersion) = (null, person.version);
        person.parts.Note(change.document, person.version, change.memory != null);
        Saved?.Invoke(person);
        foreach (var receiver in person.letters.sent.Select(letter => letter.receiver).Distinct())
        {
            receivers[receiver] = true;
            LettersCame?.Invoke(receiver);
        }
    }

    private async ValueTask<(PersonCache here, Person person)> Take(long id, bool isSameCall = false)
    {
        var here = cache;
        var known = here.Take(id);
        var news = known != null && isSameCall ? null : await ReadNews(id, known);
        var person = news == null ? known! : Load(news);
        var isAddressed = receivers.TryRemove(id, out _) || news != null;
        person.clock.Follow(clock.GetDate());
        person.hasChanged = false;
        person.letters.opened.Clear();
        person.letters.sent.Clear();
        if (isAddressed) person.letters.waiting = Array.FindAll(await store.ReadLetters(id), letter => !aside.ContainsKey(letter));
        return (here, person);
    }

    /// <returns>Somebody's document. None if the person who is known has that one.</returns>
    private async ValueTask<byte[]?> ReadNews(long id, Person? known)
    {
        if (known != null) return await store.ReadNews(id, known.version);
        return await store.Read(id) ?? throw new KeyNotFoundException($"There is no person {id}");
    }

    private static Person Load(byte[] document)
    {
        var person = PersonDocument.Read(document);
        person.parts.Note(document, person.version, hasNewMemory: true);
        return person;
    }

    /// <summary>
    /// A number for somebody new. It is drawn, not counted: so it never comes again, even if the newest people are lost with a damaged disk.
    /// </summary>
    private async ValueTask<long> FindFreeId()
    {
        while (true)
        {
            var id = RandomNumberGenerator.GetInt32(100_000_000, int.MaxValue);
            if (await store.Read(id) == null) return id;
        }
    }
}

/// <summary>Somebody who has signed in.</summary>
public sealed record Admission(long id, bool isNew = false);
