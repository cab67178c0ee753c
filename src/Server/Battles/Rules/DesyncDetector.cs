using Server.Battles.Judging;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles.Rules;

/// <summary>
/// Regularly compares the clients' state hashes at a tick up to which all commands are known. If they differ, the referee decides which one is right.
/// </summary>
/// <param name="judge">Runs the referee to the start of a tick, and calls back with the state there.</param>
/// <param name="isLedAlong">
/// Whether the referee also runs while all clients agree, so that the server soon notices a match that needs too much computing time.
/// </param>
internal sealed class DesyncDetector(MatchMember[] members, MatchClock clock, SyncedTick synced, DesyncRecovery desyncRecovery,
    Action<long, Action<ReplaySnapshot>> judge, bool isLedAlong)
{
    /// <summary>States are compared at ticks that are multiples of this number. Every client keeps its states at these ticks.</summary>
    public const int Period = 60;

    /// <summary>How many ticks the server waits for hashes. Clients that haven't answered by then don't count.</summary>
    private const int AnswerTimeout = 90;

    /// <summary>The hashes that clients have reported for the requested tick; null for a client that has reported another tick.</summary>
    private readonly Dictionary<MatchMember, int?> hashes = [];
    private long askedTick, end;
    private DesyncCheckPhase phase;

    private enum DesyncCheckPhase
    {
        Resting,
        Asking,
        Judging,
    }

    public void Update()
    {
        if (phase == DesyncCheckPhase.Asking && (clock.tick >= end || Array.TrueForAll(members, HasAnswered))) Compare();
        if (phase == DesyncCheckPhase.Resting && synced.tick > askedTick + Period) Ask();
    }

    public void OnState(MatchMember member, StateData state)
    {
        if (phase != DesyncCheckPhase.Asking) return;
        hashes[member] = state.tick == askedTick ? state.hash : null;
        Update();
    }

    private bool HasAnswered(MatchMember member) => hashes.ContainsKey(member) || !synced.KeepsUp(member);

    private void Ask()
    {
        phase = DesyncCheckPhase.Asking;
        (askedTick, end) = ((synced.tick - 1) / Period * Period, clock.tick + AnswerTimeout);
        hashes.Clear();
        // clients report their latest state from before the given tick, hence the + 1
        var message = new Message(MessageName.onSyncedTill, JSON.Serialize(new SyncedTill { tick = askedTick + 1 }));
        foreach (var member in members) member.Send(message);
    }

    private void Compare()
    {
        phase = DesyncCheckPhase.Resting;
        int[] reported = [.. hashes.Values.OfType<int>().Distinct()];
        if (isLedAlong || reported.Length > 1)
        {
            phase = DesyncCheckPhase.Judging;
            judge(askedTick, Judge);
        }
        else if (reported.Length == 1) Report(reported[0]);
    }

    private void Judge(ReplaySnapshot snapshot)
    {
        phase = DesyncCheckPhase.Resting;
        // the match may have ended before that tick, or the referee may already be further
        if (snapshot.tick == askedTick) Report(snapshot.stateHash);
    }

    private void Report(int right)
    {
        foreach (var (member, hash) in hashes)
        {
            if (hash == right) desyncRecovery.OnRight(member, askedTick);
            else if (hash != null) desyncRecovery.OnWrongState(member, askedTick);
        }
    }
}
