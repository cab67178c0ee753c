namespace Server.Store;

/// <summary>
/// Counts what nobody may do too often, such as to guess passwords. Each name has a number that begins anew with the time: what it has grown beyond a
/// moment, in milliseconds since 1970, counts from there.
/// </summary>
public interface ITallies
{
    /// <summary>Adds to a number, unless it would be more than the most.</summary>
    /// <param name="from">Where the number begins if it stands lower. Nobody asks for an earlier moment any more.</param>
    bool TryAdd(string name, long from, long count, long most);

    void TakeBack(string name, long count);

    /// <summary>The number of a name; 0 for what nobody has counted.</summary>
    long Get(string name);
}
