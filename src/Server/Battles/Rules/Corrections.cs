using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Managers.Multiplayer.SyncFail;

namespace Server.Battles.Rules;

/// <summary>Corrects clients whose match has become another one than that of all others, by ever stronger means.</summary>
internal sealed class Corrections(MatchClock clock, SyncedTick synced)
{
    /// <summary>How many ticks a correction needs. What a client says before that can still come from before it.</summary>
    private const int TimeToShow = 60;

    /// <summary>For how many ticks a client has to be right until the mildest means comes first again.</summary>
    private const int TimeToForget = 900;

    /// <summary>
    /// How often in a row a client has to say that it is far behind before it is corrected. After a single long frame it says so once.
    /// </summary>
    private const int LateWords = 3;

    /// <summary>
    /// By how many ticks a client comes nearer from one word to the next while it plays again what it has missed, which takes a slow machine long.
    /// On a poor line also one that stays behind seems to come a little nearer now and then.
    /// </summary>
    private const int Approach = 10;

    private readonly Dictionary<Member, Record> records = [];

    /// <summary>The client's match was the right one at this tick.</summary>
    public void OnRight(Member member, long tick)
    {
        var record = FindRecord(member);
        record.rightTick = long.Max(record.rightTick, tick);
    }

    /// <summary>The client's match was another one at this tick.</summary>
    public void OnWrong(Member member, long tick)
    {
        var record = FindRecord(member);
        if (member.isOver || tick < record.correctedTick + TimeToShow) return;
        if (tick > record.correctedTick + TimeToForget) Correct(member, record, RestoreStateAction.RestoreLight);
        else if (record.wasLate) Correct(member, record, RestoreStateAction.Reconnect);
        else Correct(member, record, (RestoreStateAction)int.Min((int)record.action + 1, (int)RestoreStateAction.CloseGame));
    }

    /// <summary>The client has told where it is.</summary>
    public void OnNoted(Member member)
    {
        var (record, delay) = (FindRecord(member), synced.GetDelay(member));
        var isOnItsWay = delay <= record.delay - Approach;
        record.delay = delay;
        record.lateWords = synced.KeepsUp(member) || isOnItsWay ? 0 : record.lateWords + 1;
        if (record.lateWords >= LateWords) OnWrongTime(member);
    }

    /// <summary>
    /// The client lives in the past of all others, or far ahead. It fetches their commands and follows them; if that hasn't helped, its
    /// clock must be wrong, and a new line brings a new one.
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
    /// What is known of a client on its line. On a new one it begins anew: after a server has stood still, what it says first goes to lines that
    /// their clients have left, and helps nobody.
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

        /// <summary>How many ticks the client was behind by its last word.</summary>
        public long delay;
        public int lateWords;

        /// <summary>Whether the last correction was for its time. What it had ordered was refused, and so its match is another one.</summary>
        public bool wasLate;
    }
}
