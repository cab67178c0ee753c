namespace Server.Battles.Rules;

/// <summary>
/// Finds out up to which tick all commands are known. Clients report their current tick, and give no commands for earlier ones. Clients that are
/// disconnected or far behind delay nobody.
/// </summary>
internal sealed class SyncedTick(MatchMember[] members, MatchClock clock)
{
    /// <summary>
    /// How many ticks behind a client can be before the server stops waiting for its commands: about ten seconds. The others could roll back twice as
    /// far.
    /// </summary>
    public const int MaxDelay = 300;

    /// <summary>
    /// How many ticks <see cref="tick"/> stays behind the clock at least, and how many ticks it waits for the first report of a reconnected member.
    /// Commands up to <see cref="tick"/> are refused, so this leaves time for their transfer.
    /// </summary>
    private const int Reserve = 30, LongReserve = 90;

    public long tick { get; private set; }

    public void Update()
    {
        var known = clock.tick - Reserve;
        foreach (var member in members)
        {
            if (KeepsUp(member)) known = long.Min(known, member.tick!.Value);
            else if (!member.isFinished && member.returnTick is { } back && clock.tick - back < LongReserve) known = long.Min(known, back);
        }
        tick = long.Max(tick, known);
    }

    public bool KeepsUp(MatchMember member) => !member.isFinished && GetDelay(member) < MaxDelay;

    /// <summary>How many ticks a member is behind the match clock, by their last report; long.MaxValue if there is none.</summary>
    public long GetDelay(MatchMember member) => member.tick is { } own ? clock.tick - own : long.MaxValue;
}
