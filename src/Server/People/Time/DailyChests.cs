using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>The small gifts of each day. They can be taken for a few days, the oldest first.</summary>
public sealed class DailyChests
{
    /// <summary>The day whose gifts come next, and how many of them were taken.</summary>
    public int day;
    public int taken;

    /// <summary>How many gifts the player has doubled today.</summary>
    public int doubled;

    public bool IsOpen(int today) => day <= today;

    public void Turn(int today, Gifts.Daily gifts)
    {
        doubled = 0;
        SkipRemoved(gifts);
        if (day > today - gifts.keptDays) return;
        (day, taken) = (today - gifts.keptDays + 1, 0);
    }

    /// <summary>Takes the gifts of all open days, and doubles as many as possible.</summary>
    internal void TakeAll(int today, Gifts.Daily gifts, RewardGrant grant)
    {
        SkipRemoved(gifts);
        while (IsOpen(today)) grant.Add(Take(today, gifts));
        for (; doubled < gifts.doubledADay; doubled++) grant.Add(gifts.chests[^1]);
    }

    public Reward Take(int today, Gifts.Daily gifts)
    {
        if (!IsOpen(today) || taken >= gifts.chests.Length) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The next gifts come tomorrow");
        var gift = gifts.chests[taken++];
        if (taken == gifts.chests.Length) (day, taken) = (day + 1, 0);
        return gift;
    }

    /// <summary>Goes on to the next day if the server's owner has removed all gifts that were left of this one.</summary>
    private void SkipRemoved(Gifts.Daily gifts)
    {
        if (taken >= gifts.chests.Length) (day, taken) = (day + 1, 0);
    }
}
