using VL2.Database.Values;

namespace Server.Economy;

/// <summary>The merchant who comes with his cart on some days, and what he sells.</summary>
public sealed class Merchant
{
    /// <summary>The day on which he has come for the first time; day 1 was a Monday.</summary>
    public required int firstDay;
    [NeverNone] public required int everyDays;

    /// <summary>How many days he stays.</summary>
    [Limits(0, 10_000)] public required int stays;

    /// <summary>How many matches somebody has to have fought to have any use for him.</summary>
    public required int matches;
    public required Price border;
    public required int[] borders;
    public required Price card;
    public required Price artifact;
    public required int percentOff;

    /// <summary>Products of the market that cost less with him.</summary>
    [NeverNone] public required long[] bargains;

    /// <summary>The number of the visit to which a day belongs, from 1; 0 while he is elsewhere.</summary>
    public int FindVisit(int day)
    {
        var days = day - firstDay;
        return days >= 0 && days % everyDays < stays ? 1 + days / everyDays : 0;
    }

    /// <summary>The day on which he has left after a visit.</summary>
    public int GetEnd(int visit) => firstDay + (visit - 1) * everyDays + stays;
}
