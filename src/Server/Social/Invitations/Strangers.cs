namespace Server.Social;

/// <summary>
/// Protects people from being asked again and again by those whom they don't know: whoever doesn't answer them is left in peace for a while. It has
/// no locks: <see cref="Invitations"/> does one thing after the other.
/// </summary>
internal sealed class Strangers
{
    /// <summary>How many strangers can ask somebody at the same time. All other places are for friends.</summary>
    public const int Most = 2;

    /// <summary>After how many questions without an answer no stranger may ask somebody any more.</summary>
    private const int Enough = 2;

    /// <summary>For how many milliseconds strangers leave somebody in peace who hasn't answered them.</summary>
    private const long Peace = 10 * 60_000;

    private readonly Dictionary<long, (int passed, long end)> ignored = [];

    public int Count => ignored.Count;

    public bool AreWelcome(long person) => ignored.GetValueOrDefault(person).passed < Enough;

    /// <summary>Notes that a stranger has asked somebody, which is over now.</summary>
    public void Note(long person, bool isAnswered, long now)
    {
        if (isAnswered) ignored.Remove(person);
        else ignored[person] = (ignored.GetValueOrDefault(person).passed + 1, now + Peace);
    }

    public void Forget(long now)
    {
        foreach (var (person, (_, end)) in ignored)
            if (now >= end) ignored.Remove(person);
    }
}
