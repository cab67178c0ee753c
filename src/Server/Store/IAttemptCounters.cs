namespace Server.Store;

/// <summary>
/// Limits how often something can be done, such as guessing passwords. Each limit has a name and a number: a start time in milliseconds since 1970,
/// plus the count. Callers pass later and later start times, so old counts expire by themselves.
/// </summary>
public interface IAttemptCounters
{
    /// <summary>Adds to a number. Returns false if it would exceed the maximum.</summary>
    /// <param name="from">The time from which to count, such as the current time. If the stored number is lower, this time replaces it first.</param>
    bool TryAdd(string name, long from, long count, long max);

    void Subtract(string name, long count);

    /// <summary>The number of a name; 0 if nothing was counted.</summary>
    long Get(string name);

    /// <summary>
    /// Returns the name under which something is counted now. A number far in the future comes from a wrong clock, and would block the name until
    /// that time, so counting goes on under another name. The high number isn't removed: a second server may still use the wrong clock, and a player
    /// who asks both servers in turn could guess forever.
    /// </summary>
    /// <param name="latest">The latest possible number if the clocks of all servers are right.</param>
    string FindName(string name, long latest)
    {
        while (Get(name) > latest) name += "'";
        return name;
    }
}
