using KX.Engine;
using Server.People;

namespace Server.Store;

/// <summary>The file of people, its last good copy, and the way back when one of its bytes is damaged.</summary>
internal sealed class StoreFiles(string folder)
{
    public readonly string people = Path.Combine(folder, "people.db");
    private readonly string copy = Path.Combine(folder, "people-copy.db");
    private readonly string damaged = Path.Combine(folder, "people-damaged.db");
    private readonly string next = Path.Combine(folder, "people-next.db");

    /// <summary>Replaces the copy, if the new one is good.</summary>
    public void Copy()
    {
        SqliteFile.Delete(next);
        using (var database = new Database(people)) database.CopyTo(next);
        using (var database = new Database(next)) database.Check();
        File.Move(next, copy, overwrite: true);
    }

    /// <summary>
    /// Makes sure that there is a file without any fault. Nobody may have it open. Who has lost something hears of it when they sign in.
    /// </summary>
    public void Mend()
    {
        var isWhole = IsWhole();
        if (isWhole && IsSound()) return;
        var found = new Dictionary<long, Person>();
        ReadAll(people, person => Add(person, isWhole));
        ReadAll(copy, person => Add(person, false));

        SqliteFile.Delete(next);
        using (var database = new Database(next, isNew: true)) database.Save(Unite(found.Values));
        File.Delete(people + "-wal"); // it belongs to the damaged file
        if (File.Exists(people)) File.Replace(next, people, damaged);
        else File.Move(next, people);

        void Add(Person person, bool isNewest)
        {
            if (found.TryGetValue(person.id, out var other) && other.clock.now >= person.clock.now) return;
            person.isRestored |= !isNewest;
            found[person.id] = person;
        }
    }

    /// <summary>Whether all commits of the log are readable.</summary>
    private bool IsWhole()
    {
        var committed = WriteAheadLog.CountCommitted(people + "-wal");
        if (committed == 0) return true;
        try
        {
            using var database = new Database(people);
            return database.CountLogged() >= committed;
        }
        catch (Exception error) when (Database.IsDamage(error))
        {
            return false;
        }
    }

    private bool IsSound()
    {
        if (!File.Exists(people)) return false;
        try
        {
            using var database = new Database(people);
            database.Check();
            return true;
        }
        catch (Exception error) when (Database.IsDamage(error))
        {
            Log.Error("The file of people is damaged", error);
            return false;
        }
    }

    /// <summary>From both ends as far as the first damaged document.</summary>
    private static void ReadAll(string file, Action<Person> add)
    {
        if (!File.Exists(file)) return;
        foreach (var backwards in new[] { false, true })
            try
            {
                using var database = new Database(file);
                foreach (var document in database.ReadDocuments(backwards)) add(PersonDocument.Read(document));
            }
            catch (Exception error) when (Database.IsDamage(error)) { }
    }

    /// <summary>Documents of different times can claim the same key: the newest has it.</summary>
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
