namespace Server.People;

/// <summary>
/// The documents of those who have called lately, as they were saved: reading them anew would take longer than most calls. A call
/// takes the document out, and puts it back only when all has gone well, so nothing remains of one that fails.
/// </summary>
internal sealed class PersonCache
{
    /// <summary>How many people can call until those who came before them are forgotten. So twice as many stay at most.</summary>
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
