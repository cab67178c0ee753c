using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Managers.Multiplayer.SyncFail;

namespace Server.Battles.Rules;

/// <summary>Corrects clients whose state of the match differs from that of all others, in increasingly drastic ways.</summary>
internal sealed class Corrections(MatchClock clock, SyncedTick synced)
{
    /// <summary>How many ticks a correction needs. Until then, reports of the client can still be from before it.</summary>
    private const int TimeToShow = 60;

    /// <summary>How many ticks after a correction the next one is of the mildest kind again.</summary>
    private const int TimeToForget = 900;

    /// <summary>
    /// How many reports in a row have to show that a client is far behind before it is corrected. A single long frame causes only one.
    /// </summary>
    private const int LateWords = 3;

    /// <summary>
    /// By how many ticks a client comes closer between two reports while it catches up, which takes long on a slow machine. On a poor connection,
    /// even a client that stays behind seems to come a little closer now and then.
    /// </summary>
    private const int Approach = 10;

    private readonly Dictionary<Member, Record> records = [];

    /// <summary>Called when the client's state was the right one at this tick.</summary>
    public void OnRight(Member member, long tick)
    {
        var record = FindRecord(member);
        record.rightTick = long.Max(record.rightTick, tick);
    }

    /// <summary>Called when the client's state was a wrong one at this tick.</summary>
    public void OnWrong(Member member, long tick)
    {
        var record = FindRecord(member);
        if (member.isOver || tick < record.correctedTick + TimeToShow) return;
        if (tick > record.correctedTick + TimeToForget) Correct(member, record, RestoreStateAction.RestoreLight);
        else if (record.wasLate) Correct(member, record, RestoreStateAction.Reconnect);
        else Correct(member, record, (RestoreStateAction)int.Min((int)record.action + 1, (int)RestoreStateAction.CloseGame));
    }

    /// <summary>Called when the client has reported its tick.</summary>
    public void OnNoted(Member member)
    {
        var (record, delay) = (FindRecord(member), synced.GetDelay(member));
        var isOnItsWay = delay <= record.delay - Approach;
        record.delay = delay;
        record.lateWords = synced.KeepsUp(member) || isOnItsWay ? 0 : record.lateWords + 1;
        if (record.lateWords >= LateWords) OnWrongTime(member);
    }

    /// <summary>
    /// Called when a client is far behind all others, or far ahead. It is told to fetch their commands and follow them. If that hasn't helped, its
    /// clock must be wrong, and it is disconnected: on a new connection it sets its clock again.
    /// </summary>
    public void OnWrongTime(Member member)
    {
        var record = FindRecord(member);
        if (member.isOver || clock.tick < record.correctedTick + TimeToShow) return;
        var wasInVain = record.action == RestoreStateAction.Reconnect && clock.tick < record.correctedTick + TimeToForget;
        Correct(member, record, RestoreStateAction.Reconnect);
        record.wasLate = true;
        if (wasInVain) member.client?.Close();
    }

    /// <summary>
    /// The record of a client on its current connection. A new connection gets a new one: after a server has hung, its first corrections go to
    /// connections that the clients have left, and help nobody.
    /// </summary>
    private Record FindRecord(Member member)
    {
        if (records.TryGetValue(member, out var record) && record.line == member.client) return record;
        return records[member] = new() { line = member.client };
    }

    private void Correct(Member member, Record record, RestoreStateAction action)
    {
        (record.action, record.correctedTick, record.lateWords, record.wasLate) = (action, clock.tick, 0, false);
        member.Send(new(MessageName.onSyncFail, JSON.Serialize(new SyncFailTO { warnLevel = action, reconnectTick = record.rightTick })));
    }

    private sealed class Record
    {
        public IClient? line { get; init; }
        public RestoreStateAction action;
        public long correctedTick = long.MinValue / 2, rightTick;

        /// <summary>How many ticks the client was behind in its last report.</summary>
        public long delay;
        public int lateWords;

        /// <summary>Whether the last correction was for its time. Then its commands were refused, and that is why its state differs.</summary>
        public bool wasLate;
    }
}
