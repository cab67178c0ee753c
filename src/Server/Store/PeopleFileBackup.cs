using KX.Engine;
using Server.People;

namespace Server.Store;

/// <summary>The file of people with its last good copy. If the file is damaged, it is repaired from both.</summary>
internal sealed class PeopleFileBackup(string folder)
{
    public readonly string people = Path.Combine(folder, "people.db");
    private readonly string copy = Path.Combine(folder, "people-copy.db");
    private readonly string damaged = Path.Combine(folder, "people-damaged.db");
    private readonly string next = Path.Combine(folder, "people-next.db");

    /// <summary>Copying keeps the file of people open, so it can't be repaired at the same time.</summary>
    private readonly Lock mutex = new();

    /// <summary>Copies the file of people. The new copy replaces the old one only if it is undamaged.</summary>
    public void Copy()
    {
        lock (mutex)
        {
            SqliteFile.Delete(next);
            try
            {
                using (var opened = new PeopleFile(people)) opened.CopyTo(next);
                using (var opened = new PeopleFile(next)) opened.Check();
                AtomicFile.Move(next, copy);
            }
            catch
            {
                SqliteFile.Delete(next); // if the disk is too small for a copy, the incomplete one would leave no room for the players
                throw;
            }
        }
    }

    /// <summary>Checks the file of people, and creates it again if it is damaged or missing. Nobody may have it open.</summary>
    /// <returns>Whether a new file was created.</returns>
    /// <exception cref="NewerFormatException">The file or its copy is from a newer program. Nothing was changed.</exception>
    public bool Repair()
    {
        lock (mutex)
        {
            foreach (var file in new[] { people, copy }) SqliteFile.CheckFormat(file);
            var isComplete = IsLogComplete();
            if (isComplete && IsSound()) return false;
            Replace(Gather(isComplete));
            return true;
        }
    }

    /// <summary>
    /// All people in the file and in its copy, as far as these can be read, with their letters and the texts that their clients have stored.
    /// </summary>
    /// <param name="isComplete">Whether all commits of the log are readable. If not, documents in the file can be out of date.</param>
    private ICollection<Person> Gather(bool isComplete)
    {
        var found = new Dictionary<long, Person>();
        var memories = new Dictionary<long, string>();
        foreach (var file in new[] { people, copy })
            ReadAll(file, (opened, backwards) => opened.ReadMemories(backwards), memory => memories.TryAdd(memory.person, memory.text));
        ReadPeople(people, person => Add(person, isComplete));
        ReadPeople(copy, person => Add(person, false));
        var letters = new HashSet<StoredLetter>();
        foreach (var file in new[] { people, copy })
            ReadAll(file, (opened, backwards) => opened.ReadLetters(backwards), letter => letters.Add(letter));
        foreach (var letter in letters) SendOn(letter, found);
        foreach (var person in found.Values) person.memory = memories.GetValueOrDefault(person.id);
        return found.Values;

        void Add(Person person, bool isNewest)
        {
            if (person.memory != null) memories.TryAdd(person.id, person.memory);
            if (found.TryGetValue(person.id, out var other) && other.clock.now >= person.clock.now) return;
            if (!isNewest) person.SetRestored();
            found[person.id] = person;
        }
    }

    /// <summary>Creates the file of people again, and keeps the damaged one beside it.</summary>
    private void Replace(ICollection<Person> all)
    {
        SqliteFile.Delete(next);
        using (var opened = new PeopleFile(next, isNew: true)) opened.Save(Unite(all));
        FileRetry.Delete(people + "-wal"); // or SQLite would apply the old log to the new file
        FileRetry.Change(() =>
        {
            if (File.Exists(people)) File.Replace(next, people, damaged);
            else File.Move(next, people);
        });
    }

    /// <summary>Whether all commits of the log are readable.</summary>
    private bool IsLogComplete()
    {
        if (!File.Exists(people)) return true; // without the file of people, its log is useless
        var committed = WriteAheadLogCheck.CountCommitted(people + "-wal");
        if (committed == 0) return true;
        try
        {
            using var opened = new PeopleFile(people);
            return opened.Checkpoint() >= committed;
        }
        catch (Exception error) when (SqliteFile.IsDamage(error))
        {
            return false;
        }
    }

    private bool IsSound()
    {
        if (!File.Exists(people))
        {
            if (File.Exists(copy)) Log.Error("people.db, the file with all players, is missing: using its backup copy");
            return false;
        }
        try
        {
            using var opened = new PeopleFile(people);
            opened.BringUpToDate();
            opened.Check();
            return true;
        }
        catch (Exception error) when (SqliteFile.IsDamage(error))
        {
            Log.Error("people.db, the file with all players, is damaged", error);
            return false;
        }
    }

    private static void ReadPeople(string file, Action<Person> add)
        => ReadAll(file, (opened, backwards) => opened.ReadDocuments(backwards), document => add(PersonSerializer.Read(document)));

    /// <summary>Reads rows from both ends, up to the first damaged one.</summary>
    private static void ReadAll<T>(string file, Func<PeopleFile, bool, IEnumerable<T>> read, Action<T> add)
    {
        if (!File.Exists(file)) return;
        foreach (var backwards in new[] { false, true })
            try
            {
                using var opened = new PeopleFile(file);
                foreach (var row in read(opened, backwards)) add(row);
            }
            catch (Exception error) when (SqliteFile.IsDamage(error)) { }
    }

    /// <summary>
    /// Puts a letter back into the repaired store, unless it could count twice. The sender's document has to show that the letter was sent, and the
    /// receiver's that it wasn't opened yet.
    /// </summary>
    private static void SendOn(StoredLetter letter, Dictionary<long, Person> people)
    {
        if (!people.TryGetValue(letter.sender, out var sender) || !people.TryGetValue(letter.receiver, out var receiver)) return;
        if (letter.number <= sender.letters.lastSent && letter.number > receiver.letters.lastOpened) sender.letters.sent.Add(letter);
    }

    /// <summary>Returns changes that save all people. If several documents contain the same key, the newest document keeps it.</summary>
    private static IEnumerable<Change> Unite(IEnumerable<Person> people)
    {
        var taken = new HashSet<string>();
        foreach (var person in people.OrderByDescending(person => person.clock.now))
        {
            person.keys.RemoveAll(key => !taken.Add(key));
            yield return Change.Of(person);
        }
    }
}
