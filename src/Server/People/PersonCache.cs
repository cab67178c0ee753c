namespace Server.People;

/// <summary>
/// A cache with the documents of players who have called lately, as they were saved: reading them again would take longer than most calls. A call
/// takes the document out, and puts it back only if it has succeeded, so nothing remains of one that fails.
/// </summary>
internal sealed class PersonCache
{
    /// <summary>After this many documents were put back, those from before are dropped. So at most twice as many are kept.</summary>
    private const int Many = 1000;

    private readonly Lock access = new();
    private Dictionary<long, Person> latest = [], earlier = [];

    public Person? Take(long id)
    {
        lock (access) return latest.Remove(id, out var person) || earlier.Remove(id, out person) ? person : null;
    }

    public void PutBack(Person person)
    {
        lock (access)
        {
            if (latest.Count >= Many) (earlier, latest) = (latest, []);
            latest[person.id] = person;
        }
    }
}
