namespace Server.Battles.Rules;

/// <summary>
/// Finds out up to which tick all commands are known: nothing changes there any more. A client at some tick gives commands only for those
/// after it. One that can't keep up, or isn't there, holds up nobody.
/// </summary>
internal sealed class SyncedTick(Member[] members, MatchClock clock)
{
    /// <summary>By how many ticks a client can be behind and still counts: some ten seconds. The others could go back twice as far.</summary>
    public const int Patience = 300;

    /// <summary>How many ticks those who come back need before their first commands arrive, and how many on a line that loses some words.</summary>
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

    /// <summary>How many ticks a member is behind, by their last word.</summary>
    public long GetDelay(Member member) => member.tick is { } own ? clock.tick - own : long.MaxValue;
}
