namespace VL2.Matches;

/// <summary>Finds the analytics event for players who fight many matches in their first days.</summary>
public static class FirstDaysAnalytics
{
    private static readonly (int fights, int days)[] all = [(20, 1), (25, 1), (30, 1), (90, 7), (110, 7), (120, 7)];

    /// <param name="fights">The number of the player's matches, including the one that has just ended.</param>
    /// <param name="age">The time since the player's account was created.</param>
    /// <returns>The name of the event to send; null if there is none.</returns>
    public static string? Find(int fights, TimeSpan age)
    {
        var (milestone, days) = Array.Find(all, step => step.fights == fights);
        return milestone > 0 && age < TimeSpan.FromDays(days) ? $"{milestone}_fights_complete_d{days}" : null;
    }
}
