namespace Server.Store;

/// <summary>
/// Limits what nobody may do too often, such as guessing passwords. Each name has a number, which is a time in milliseconds since 1970. What counts
/// is how far it is ahead of the current time, so all counts expire by themselves.
/// </summary>
public interface ITallies
{
    /// <summary>Adds to a number. Returns false if it would exceed the maximum.</summary>
    /// <param name="from">The time from which it counts. A lower number is raised to it first. Later calls never pass an earlier time.</param>
    bool TryAdd(string name, long from, long count, long most);

    void TakeBack(string name, long count);

    /// <summary>The number of a name; 0 if nothing was counted.</summary>
    long Get(string name);

    /// <summary>
    /// Returns the name under which something is counted now. A number that is too late comes from a wrong clock, and would block until that time. So
    /// another one is started beside it. The first one isn't removed: a second server may still use that clock, and a player who asks both in turn
    /// could guess forever.
    /// </summary>
    /// <param name="latest">The latest possible number if the clocks of all servers are right.</param>
    string FindName(string name, long latest)
    {
        while (Get(name) > latest) name += "'";
        return name;
    }
}
