using VL2.Database.Values;

namespace Server.Economy;

/// <summary>The merchant who comes with his cart on some days, and what he sells.</summary>
public sealed class Merchant
{
    /// <summary>The day of his first visit; day 1 was a Monday.</summary>
    public required int firstDay;
    [NotEmpty] public required int everyDays;

    /// <summary>How many days he stays.</summary>
    [Limits(0, 10_000)] public required int stays;

    /// <summary>How many matches a player must have played before the merchant sells to them.</summary>
    public required int matches;
    public required Price border;
    public required int[] borders;
    public required Price card;
    public required Price artifact;
    public required int percentOff;

    /// <summary>Products of the market that he can sell for less, by their ids.</summary>
    [NotEmpty] public required long[] bargains;

    /// <summary>The number of the visit on a day, from 1; 0 if the merchant isn't there.</summary>
    public int FindVisit(int day)
    {
        var days = day - firstDay;
        return days >= 0 && days % everyDays < stays ? 1 + days / everyDays : 0;
    }

    /// <summary>The first day after a visit.</summary>
    public int GetEnd(int visit) => firstDay + (visit - 1) * everyDays + stays;
}
