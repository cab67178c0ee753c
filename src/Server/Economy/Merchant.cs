namespace Server.Economy;

/// <summary>Who comes with his cart on some days, and what he sells.</summary>
public sealed class Merchant
{
    /// <summary>On which he has come for the first time; day 1 was a Monday.</summary>
    public required int firstDay;
    [NeverNone] public required int everyDays;

    /// <summary>Days.</summary>
    public required int stays;

    /// <summary>Whoever has fought fewer has no use for him yet.</summary>
    public required int matches;
    public required Price border;
    public required int[] borders;
    public required Price card;
    public required Price artifact;
    public required int percentOff;

    /// <summary>Products of the shop.</summary>
    [NeverNone] public required long[] bargains;

    /// <summary>Which of his visits a day belongs to, from 1; 0 while he is elsewhere.</summary>
    public int FindVisit(int day)
    {
        var days = day - firstDay;
        return days >= 0 && days % everyDays < stays ? 1 + days / everyDays : 0;
    }

    /// <summary>The day on which he has left.</summary>
    public int GetEnd(int visit) => firstDay + (visit - 1) * everyDays + stays;
}
