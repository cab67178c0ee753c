using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles.Rules;

/// <summary>Who plays with nobody but computer players can stop the time, and these wait until the person has gone for good.</summary>
internal sealed class Pause(Matching.Result match, Member[] members, MatchClock clock)
{
    private readonly Member? alone = match.isShared ? null : Array.Find(members, member => member.isPerson);

    public void OnWish(Member member, ClockTO wish)
    {
        if (member == alone && !member.isOver) Tell(clock.Follow(wish));
    }

    public void Update()
    {
        if (clock.isResting && alone!.isOver) Tell(clock.Resume());
    }

    private void Tell(ClockTO time)
    {
        foreach (var member in members)
            if (member != alone) member.Send(new(MessageName.SetClock, JSON.Serialize(time)));
    }
}
