namespace Server.Social;

/// <summary>
/// Protects players from being invited again and again by strangers: players who don't answer are left in peace for a while. It needs no locks, since
/// <see cref="Invitations"/> only calls it inside its own lock.
/// </summary>
internal sealed class StrangerInvitationLimits
{
    /// <summary>The maximum number of open invitations from strangers to one player.</summary>
    public const int MaxOpen = 2;

    /// <summary>After how many unanswered invitations a player gets no more invitations from strangers for a while.</summary>
    private const int MaxUnanswered = 2;

    /// <summary>How many milliseconds after the last unanswered invitation strangers can invite the player again.</summary>
    private const long Cooldown = 10 * 60_000;

    private readonly Dictionary<long, (int passed, long end)> ignored = [];

    public int Count => ignored.Count;

    public bool AreWelcome(long person) => ignored.GetValueOrDefault(person).passed < MaxUnanswered;

    /// <summary>Notes whether a player has answered a stranger's invitation.</summary>
    public void CountAnswer(long person, bool isAnswered, long now)
    {
        if (isAnswered) ignored.Remove(person);
        else ignored[person] = (ignored.GetValueOrDefault(person).passed + 1, now + Cooldown);
    }

    public void RemoveExpired(long now)
    {
        foreach (var (person, (_, end)) in ignored)
            if (now >= end) ignored.Remove(person);
    }
}
