namespace Server.Store;

/// <summary>
/// Counts what nobody may do too often, such as guessing passwords. Each name has a number, which is a time in milliseconds since 1970. The count is
/// how far this time is ahead of the current one, so all counts expire by themselves.
/// </summary>
public interface ITallies
{
    /// <summary>Adds to a number. Returns false if it would exceed the maximum.</summary>
    /// <param name="from">
    /// The time at which the count starts, such as the current time. A lower number is first raised to it. It must not decrease from call to call.
    /// </param>
    bool TryAdd(string name, long from, long count, long most);

    void TakeBack(string name, long count);

    /// <summary>The number of a name; 0 if nothing was counted.</summary>
    long Get(string name);

    /// <summary>
    /// Returns the name under which something is counted now. A number above the latest possible one comes from a wrong clock, and would block the
    /// name until that time. So counting goes on under another name. The first number isn't removed: a second server may still use the wrong clock,
    /// and a player who asks both servers in turn could guess forever.
    /// </summary>
    /// <param name="latest">The latest possible number if the clocks of all servers are right.</param>
    string FindName(string name, long latest)
    {
        while (Get(name) > latest) name += "'";
        return name;
    }
}
