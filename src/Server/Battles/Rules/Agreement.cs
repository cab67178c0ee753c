using Server.Battles.Judging;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles.Rules;

/// <summary>
/// Tells all clients up to where everything is known, and hears from each what its match looked like there. When they differ, the referee
/// knows who is right.
/// </summary>
/// <param name="judge">Lets the referee play to the start of a tick, and hears how the match stands there.</param>
/// <param name="isLedAlong">Whether the referee plays along also while all agree: so the server notices soon if the match takes too much.</param>
internal sealed class Agreement(Member[] members, MatchClock clock, SyncedTick synced, Corrections corrections,
    Action<long, Action<JudgedMatch>> judge, bool isLedAlong)
{
    /// <summary>After how many ticks clients are asked. Every client keeps its states at such ones, and some also between them.</summary>
    public const int Period = 60;

    /// <summary>For how many ticks the server waits. Members who haven't answered by then have nothing to say.</summary>
    private const int Patience = 90;

    /// <summary>What the clients have told, or nothing for those who know only about other ticks.</summary>
    private readonly Dictionary<Member, int?> hashes = [];
    private long askedTick, end;
    private Phase phase;

    private enum Phase
    {
        Resting,
        Asking,
        Judging,
    }

    public void Update()
    {
        if (phase == Phase.Asking && (clock.tick >= end || Array.TrueForAll(members, HasAnswered))) Compare();
        if (phase == Phase.Resting && synced.tick > askedTick + Period) Ask();
    }

    public void OnState(Member member, StateData state)
    {
        if (phase != Phase.Asking) return;
        hashes[member] = state.tick == askedTick ? state.hash : null;
        Update();
    }

    private bool HasAnswered(Member member) => hashes.ContainsKey(member) || !synced.KeepsUp(member);

    private void Ask()
    {
        phase = Phase.Asking;
        (askedTick, end) = ((synced.tick - 1) / Period * Period, clock.tick + Patience);
        hashes.Clear();
        // a client tells about a state once it is past it
        var message = new Message(MessageName.onSyncedTill, JSON.Serialize(new SyncedTill { tick = askedTick + 1 }));
        foreach (var member in members) member.Send(message);
    }

    private void Compare()
    {
        phase = Phase.Resting;
        int[] told = [.. hashes.Values.OfType<int>().Distinct()];
        if (isLedAlong || told.Length > 1)
        {
            phase = Phase.Judging;
            judge(askedTick, Judge);
        }
        else if (told.Length == 1) Tell(told[0]);
    }

    private void Judge(JudgedMatch judged)
    {
        phase = Phase.Resting;
        // the match may have ended before that tick, or the referee was further already
        if (judged.tick == askedTick) Tell(judged.stateHash);
    }

    private void Tell(int right)
    {
        foreach (var (member, hash) in hashes)
        {
            if (hash == right) corrections.OnRight(member, askedTick);
            else if (hash != null) corrections.OnWrong(member, askedTick);
        }
    }
}
