using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles.Rules;

/// <summary>Lets the only person in a match pause it. If that person leaves for good, the match continues without them.</summary>
internal sealed class Pause(Matching.Result match, MatchMember[] members, MatchClock clock)
{
    private readonly MatchMember? alone = match.isShared ? null : Array.Find(members, member => member.isPerson);

    public void OnRequest(MatchMember member, ClockTO request)
    {
        if (member != alone || member.isFinished) return;
        var time = clock.Follow(request);
        SendTime(time);
        if (time.gameStartTime != request.gameStartTime) member.Send(Write(time)); // the client's own start time wasn't accepted
    }

    public void Update()
    {
        if (clock.isPaused && alone!.isFinished) SendTime(clock.Resume());
    }

    private void SendTime(ClockTO time)
    {
        foreach (var member in members)
            if (member != alone) member.Send(Write(time));
    }

    private static Message Write(ClockTO time) => new(MessageName.SetClock, JSON.Serialize(time));
}
