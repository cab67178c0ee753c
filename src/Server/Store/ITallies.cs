namespace Server.Store;

/// <summary>
/// Counts what nobody may do too often, such as to guess passwords. Each name has a number in milliseconds since 1970, as a clock has. What counts is
/// how far it is ahead of some moment, so all counts run out by themselves as time passes.
/// </summary>
public interface ITallies
{
    /// <summary>Adds to a number, unless it would be more than the most.</summary>
    /// <param name="from">The moment from which it counts. A lower number begins there. Nobody asks for an earlier moment any more.</param>
    bool TryAdd(string name, long from, long count, long most);

    void TakeBack(string name, long count);

    /// <summary>The number of a name; 0 for what nobody has counted.</summary>
    long Get(string name);

    /// <summary>
    /// Under which name something is counted now. A number that is too late comes from a wrong clock, and would hold until that time comes, so
    /// another one begins beside it. It isn't forgotten: a second server can still go by that clock, and whoever asked both in turns could guess for
    /// ever.
    /// </summary>
    /// <param name="latest">No number is later while the clocks of all servers are right.</param>
    string FindName(string name, long latest)
    {
        while (Get(name) > latest) name += "'";
        return name;
    }
}
