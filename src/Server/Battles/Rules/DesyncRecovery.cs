using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Managers.Multiplayer.SyncFail;

namespace Server.Battles.Rules;

/// <summary>Corrects clients whose state or time of the match is wrong, in increasingly drastic ways.</summary>
internal sealed class DesyncRecovery(MatchClock clock, SyncedTick synced)
{
    /// <summary>How many ticks it takes until a correction shows. Until then, the client's reports can still be from before the correction.</summary>
    private const int TimeToShow = 60;

    /// <summary>How many ticks after a correction a wrong state is corrected in the mildest way again.</summary>
    private const int TimeToForget = 900;

    /// <summary>
    /// How many reports in a row have to show that a client is far behind before it is corrected. A single long frame causes only one such report.
    /// </summary>
    private const int LateReports = 3;

    /// <summary>
    /// By how many ticks a client's delay must shrink between two reports to count as catching up. On a poor connection, the delay varies a little
    /// even if the client stays behind.
    /// </summary>
    private const int Approach = 10;

    private readonly Dictionary<MatchMember, ClientSyncState> records = [];

    /// <summary>Called when the client had the right state at this tick.</summary>
    public void OnRight(MatchMember member, long tick)
    {
        var clientSyncState = FindState(member);
        clientSyncState.rightTick = long.Max(clientSyncState.rightTick, tick);
    }

    /// <summary>Called when the client had a wrong state at this tick.</summary>
    public void OnWrongState(MatchMember member, long tick)
    {
        var clientSyncState = FindState(member);
        if (member.isFinished || tick < clientSyncState.correctedTick + TimeToShow) return;
        if (tick > clientSyncState.correctedTick + TimeToForget) Correct(member, clientSyncState, RestoreStateAction.RestoreLight);
        else if (clientSyncState.wasLate) Correct(member, clientSyncState, RestoreStateAction.Reconnect);
        else Correct(member, clientSyncState, (RestoreStateAction)int.Min((int)clientSyncState.action + 1, (int)RestoreStateAction.CloseGame));
    }

    /// <summary>Called when the client has reported its tick.</summary>
    public void OnTickReported(MatchMember member)
    {
        var (clientSyncState, delay) = (FindState(member), synced.GetDelay(member));
        var isCatchingUp = delay <= clientSyncState.delay - Approach;
        clientSyncState.delay = delay;
        clientSyncState.lateReports = synced.KeepsUp(member) || isCatchingUp ? 0 : clientSyncState.lateReports + 1;
        if (clientSyncState.lateReports >= LateReports) OnWrongTime(member);
    }

    /// <summary>
    /// Called when a client is too far behind the match's clock, or has sent a command too late or too early. The client has to fetch all commands
    /// again. If this is soon needed once more, the client is also disconnected, so that it sets its clock again on a new connection.
    /// </summary>
    public void OnWrongTime(MatchMember member)
    {
        var clientSyncState = FindState(member);
        if (member.isFinished || clock.tick < clientSyncState.correctedTick + TimeToShow) return;
        var wasInVain = clientSyncState.action == RestoreStateAction.Reconnect && clock.tick < clientSyncState.correctedTick + TimeToForget;
        Correct(member, clientSyncState, RestoreStateAction.Reconnect);
        clientSyncState.wasLate = true;
        if (wasInVain) member.client?.Close();
    }

    /// <summary>
    /// The record of a client on its current connection. A new connection gets a new record, since corrections that were sent over the old connection
    /// may never have arrived.
    /// </summary>
    private ClientSyncState FindState(MatchMember member)
    {
        if (records.TryGetValue(member, out var clientSyncState) && clientSyncState.client == member.client) return clientSyncState;
        return records[member] = new() { client = member.client };
    }

    private void Correct(MatchMember member, ClientSyncState clientSyncState, RestoreStateAction action)
    {
        (clientSyncState.action, clientSyncState.correctedTick, clientSyncState.lateReports, clientSyncState.wasLate) = (action, clock.tick, 0,
            false);
        member.Send(new(MessageName.onSyncFail, JSON.Serialize(new SyncFailTO { warnLevel = action, reconnectTick = clientSyncState.rightTick })));
    }

    private sealed class ClientSyncState
    {
        public IClient? client { get; init; }
        public RestoreStateAction action;
        public long correctedTick = long.MinValue / 2, rightTick;

        /// <summary>How many ticks the client was behind in its last report.</summary>
        public long delay;
        public int lateReports;

        /// <summary>
        /// Whether the last correction was because the client was too late or too early. If its state is wrong after that, the reason is that some of
        /// its commands were refused.
        /// </summary>
        public bool wasLate;
    }
}
