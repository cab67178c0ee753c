namespace Server.Battles.Rules;

/// <summary>
/// Finds out up to which tick all commands are known. Clients give no commands for ticks that they have passed, so this follows from their reports.
/// Clients that can't keep up or are disconnected delay nobody.
/// </summary>
internal sealed class SyncedTick(Member[] members, MatchClock clock)
{
    /// <summary>
    /// How many ticks behind a client can be before the server stops waiting for its commands: about ten seconds. The others could roll back twice as
    /// far.
    /// </summary>
    public const int Patience = 300;

    /// <summary>
    /// How many ticks the result stays behind the clock at least, and for how many ticks it waits for the first report of a reconnected member.
    /// Otherwise commands that arrive a little late would be refused.
    /// </summary>
    private const int Reserve = 30, LongReserve = 90;

    public long tick { get; private set; }

    public void Update()
    {
        var known = clock.tick - Reserve;
        foreach (var member in members)
        {
            if (KeepsUp(member)) known = long.Min(known, member.tick!.Value);
            else if (!member.isOver && member.returnTick is { } back && clock.tick - back < LongReserve) known = long.Min(known, back);
        }
        tick = long.Max(tick, known);
    }

    public bool KeepsUp(Member member) => !member.isOver && GetDelay(member) < Patience;

    /// <summary>How many ticks a member is behind, by their last report.</summary>
    public long GetDelay(Member member) => member.tick is { } own ? clock.tick - own : long.MaxValue;
}
