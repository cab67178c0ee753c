using System.Collections.Concurrent;
using System.Security.Cryptography;
using KX.Engine;
using Server.Store;

namespace Server.People;

/// <summary>
/// All players of the server. Calls for the same player run one after the other. The changes of a call are saved before it is answered, or dropped if
/// it fails.
/// </summary>
public sealed class PlayerRepository
{
    /// <summary>
    /// The maximum length of a text from <see cref="ReadMemory"/> that is cached, in characters. The cache holds 2000 players at most, so their texts
    /// take up to 40 MB.
    /// </summary>
    private const int LongestHeldMemory = 10_000;

    private readonly IStore store;
    private readonly TimeProvider clock;
    private readonly KeyLocks<long> locks = new();
    private volatile PersonCache cache = new();

    /// <summary>Players who have got letters through this server since their last call. Their next call reads these letters from the store.</summary>
    private readonly ConcurrentDictionary<long, bool> receivers = new();

    /// <summary>Letters that couldn't be opened. They are tried again after a restart, since the server may have a newer version then.</summary>
    private readonly ConcurrentDictionary<StoredLetter, bool> aside = new();

    /// <summary>Raised when letters were saved for a player, with the player's number.</summary>
    public event Action<long>? LettersArrived;

    /// <summary>Raised when changes to a player were saved, including the deletion of their account. Not raised when a player is added.</summary>
    public event Action<Person>? Saved;

    public PlayerRepository(IStore store, TimeProvider clock)
    {
        (this.store, this.clock) = (store, clock);
        // calls that have already begun return their players to the old cache, which nobody uses any more
        store.Repaired += () => cache = new PersonCache();
    }

    /// <summary>The number of the person with this <see cref="Key"/>.</summary>
    public ValueTask<long?> Find(string key) => store.Find(key);

    /// <summary>A copy of a player's document. Changes to it aren't saved.</summary>
    public async ValueTask<Person?> Read(long id)
        => await store.Read(id).ConfigureAwait(false) is { } document ? PersonSerializer.Read(document) : null;

    /// <summary>Whether a player was here and has deleted their account.</summary>
    public async ValueTask<bool> IsDeleted(long id) => await store.Read(id) is { } document && PersonSerializer.HasNoKeys(document);

    /// <summary>The text that the client stores on the server for a player.</summary>
    public async ValueTask<string> ReadMemory(Person person)
    {
        if ((person.memory ?? person.savedMemory) is { } known) return known;
        var memory = await store.ReadMemory(person.id).ConfigureAwait(false) ?? "";
        Hold(person, memory);
        return memory;
    }

    /// <summary>How many letters wait for a player. The player isn't locked meanwhile, so the number can change at any moment.</summary>
    /// <param name="isSender">Whether letters from this sender are counted; null to count all letters.</param>
    public async ValueTask<int> CountLetters(long id, Predicate<long>? isSender = null)
        => (await store.ReadLetters(id).ConfigureAwait(false)).Count(letter => isSender == null || isSender(letter.sender));

    /// <summary>Answers a call about a player, and saves the player only if the call has changed them.</summary>
    /// <param name="isSameCall">
    /// Whether an earlier part of the same call has already loaded the player. If the player is still cached, the store isn't asked again for changes
    /// by other servers.
    /// </param>
    public Task<string> Ask(long id, Func<Person, Task<string>> answer, bool isSameCall = false) => Do(id, async () =>
    {
        var (people, person) = await Take(id, isSameCall);
        var text = await answer(person);
        if (person.hasChanged) await Save(person, [.. person.keys]);
        people.PutBack(person);
        return text;
    });

    /// <summary>
    /// Changes a player. If a call is repeated with the same idempotency key, it changes nothing and gets the first answer again: see
    /// <see cref="StoredResponses"/>.
    /// </summary>
    /// <param name="change">Returns the answer as JSON.</param>
    public Task<string> Change(long id, string? idempotencyKey, Func<Person, Task<string>> change) => Do(id, async () =>
    {
        var (people, person) = await Take(id);
        if (idempotencyKey != null && person.answers.Find(idempotencyKey) is { } earlier) return earlier;
        var keys = person.keys.ToArray();
        person.hasChanged = true;
        var answer = await change(person);
        if (idempotencyKey != null) person.answers.Add(idempotencyKey, answer);
        if (person.keys.Count == 0) person = Anonymize(person);
        await Save(person, keys);
        people.PutBack(person);
        return answer;
    });

    /// <summary>Changes a player for a call that needs no answer.</summary>
    /// <inheritdoc cref="Change(long, string?, Func{Person, Task{string}})"/>
    public Task Change(long id, Action<Person> change, string? idempotencyKey = null) => Change(id, idempotencyKey, person =>
    {
        change(person);
        return Task.FromResult("");
    });

    /// <summary>Signs in the player who has this key, or creates a player if nobody has it. The token becomes a key of the player, too.</summary>
    /// <param name="token">The key of the new token.</param>
    /// <param name="check">Throws if the player may not sign in.</param>
    public async Task<SignInResult> SignIn(string key, string token, Action<Person>? check = null)
    {
        while (true)
        {
            try
            {
                return await Find(key) is { } id ? await LetIn(id, token, check) : await Create(key, token, check);
            }
            catch (Exception error) when (error is KeyTakenException or OutdatedException) { } // another call was faster, so try again
        }
    }

    private async Task<SignInResult> LetIn(long id, string token, Action<Person>? check)
    {
        await Change(id, null, async person =>
        {
            check?.Invoke(person);
            Key.AddLatest(person.keys, token, Key.IsToken);
            await ReserveName(person);
            return "";
        });
        return new SignInResult(id);
    }

    private async Task<SignInResult> Create(string key, string token, Action<Person>? check)
    {
        var seed = BitConverter.ToUInt64(RandomNumberGenerator.GetBytes(8));
        var newcomer = new Person { id = await FindFreeId(), chance = seed, keys = [key, token] };
        newcomer.clock.Follow(clock.GetUnixTime());
        check?.Invoke(newcomer);
        await store.Write(Store.Change.Of(newcomer));
        return new SignInResult(newcomer.id, isNew: true);
    }

    /// <summary>
    /// Adds a player who comes from another server. If another player here has the same number, the newcomer gets a new one. If the newcomer was here
    /// before, their old document is replaced, but the friends and muted players that they had here are kept.
    /// </summary>
    /// <param name="key">The key of the player's new machine: see <see cref="Key.OfGuest"/>.</param>
    public async Task Import(Person person, string key)
    {
        using var heldLock = await locks.Enter(person.id);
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
        await ReserveName(person);
        await store.Write(Store.Change.Of(person, [.. earlier?.keys ?? []]));
    }

    /// <summary>
    /// Adds the keys that reserve the player's name and all names that look like it, unless somebody has them. Players who come from another server
    /// lack both keys. Players from before the introduction of name shapes lack the second one.
    /// </summary>
    private async Task ReserveName(Person person)
    {
        if (person.name is not { } name) return;
        foreach (var key in new[] { Key.OfName(name), Key.OfShape(name) })
            if (await Find(key) == null) person.keys.Add(key);
    }

    /// <summary>Returns a document without personal data, for a player who has deleted their account and therefore has no keys.</summary>
    private static Person Anonymize(Person person)
        => new()
        {
            id = person.id, version = person.version, savedVersion = person.savedVersion, clock = person.clock, letters = person.letters, memory = "",
        };

    /// <summary>
    /// Runs a call after all earlier calls for this player. If one of the player's letters can't be opened, the call is repeated without that letter.
    /// If another server has saved the player meanwhile, the call is repeated with the new document.
    /// </summary>
    private async Task<string> Do(long id, Func<Task<string>> call)
    {
        using var heldLock = await locks.Enter(id);
        while (true)
            try
            {
                return await call();
            }
            catch (BadLetterException bad)
            {
                Log.Error(
                    $"Ignored a {bad.letter.kind} from player {bad.letter.sender} to player {id}, since it can't be applied", bad.InnerException);
                aside[bad.letter] = true;
            }
            catch (OutdatedException) { }
    }

    /// <summary>
    /// Caches the client's text in the player, unless it is too long. If another server saves the player, the text is dropped together with the
    /// cached player.
    /// </summary>
    private static void Hold(Person person, string memory) => person.savedMemory = memory.Length <= LongestHeldMemory ? memory : null;

    /// <param name="keys">The keys of the player before the change.</param>
    private async Task Save(Person person, string[] keys)
    {
        var change = Store.Change.Of(person, keys);
        await store.Write(change);
        if (person.memory is { } memory) Hold(person, memory);
        (person.memory, person.savedVersion) = (null, person.version);
        person.parts.Update(change.document, person.version, change.memory != null);
        Saved?.Invoke(person);
        foreach (var receiver in person.letters.sent.Select(letter => letter.receiver).Distinct())
        {
            receivers[receiver] = true;
            LettersArrived?.Invoke(receiver);
        }
    }

    private async ValueTask<(PersonCache here, Person person)> Take(long id, bool isSameCall = false)
    {
        var people = cache;
        var known = people.Take(id);
        var news = known != null && isSameCall ? null : await ReadIfChanged(id, known);
        var person = news == null ? known! : Load(news);
        var isAddressed = receivers.TryRemove(id, out _) || news != null;
        person.clock.Follow(clock.GetUnixTime());
        person.hasChanged = false;
        person.letters.opened.Clear();
        person.letters.sent.Clear();
        if (isAddressed) person.letters.waiting = Array.FindAll(await store.ReadLetters(id), letter => !aside.ContainsKey(letter));
        return (people, person);
    }

    /// <returns>The player's document; null if the store reports nothing new for the cached player.</returns>
    private async ValueTask<byte[]?> ReadIfChanged(long id, Person? known)
    {
        if (known != null) return await store.ReadIfChanged(id, known.version);
        return await store.Read(id) ?? throw new KeyNotFoundException($"There is no player {id}");
    }

    private static Person Load(byte[] document)
    {
        var person = PersonSerializer.Read(document);
        person.parts.Update(document, person.version, hasNewMemory: true);
        return person;
    }

    /// <summary>
    /// Returns a free number for a new player. It is random, since a counter would assign numbers again after a damaged disk has lost the newest
    /// players.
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

/// <summary>The result of a sign-in.</summary>
public sealed record SignInResult(long id, bool isNew = false);
