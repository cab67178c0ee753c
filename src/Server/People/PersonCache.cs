namespace Server.People;

/// <summary>
/// Caches the players of the latest calls, so that their documents needn't be read again each time. A call takes its player out, and puts them back
/// only if it succeeds. So the changes of a failed call are dropped.
/// </summary>
internal sealed class PersonCache
{
    /// <summary>
    /// How many players each of the two dictionaries can hold. When the latest one is full, it takes the place of the earlier one, whose players are
    /// dropped.
    /// </summary>
    private const int Capacity = 1000;

    private readonly Lock mutex = new();
    private Dictionary<long, Person> latest = [], earlier = [];

    public Person? Take(long id)
    {
        lock (mutex) return latest.Remove(id, out var person) || earlier.Remove(id, out person) ? person : null;
    }

    public void PutBack(Person person)
    {
        lock (mutex)
        {
            if (latest.Count >= Capacity) (earlier, latest) = (latest, []);
            latest[person.id] = person;
        }
    }
}
