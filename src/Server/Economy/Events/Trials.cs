using VL2.Database.Values;

namespace Server.Economy;

/// <summary>Each hero of a player has a few battles in the event. The more of them a hero wins, the more points come of it.</summary>
public sealed class Trials
{
    /// <summary>What a hero's first victory brings, the second and so on. Each hero has as many battles.</summary>
    [Limits(0, 1_000_000)] public required int[] points;

    /// <summary>How many heroes begin on the first day of the event, and as many others on each later one. 0 if all begin at once.</summary>
    public int heroesPerDay;

    /// <summary>
    /// How many gems it costs to begin anew with a hero who has lost, the first time, the second and so on. Then it stays as it is.
    /// </summary>
    public required int[] again;

    /// <summary>For how many gems a lost battle counts as won. Nobody is asked for that before beginning anew has a price as well.</summary>
    public required int victory;

    /// <summary>How many days after the event a hero begins.</summary>
    /// <param name="place">The place of the hero among those of the player, in the order in which they have joined.</param>
    public int GetDelay(int place) => heroesPerDay == 0 ? 0 : place / heroesPerDay;
}
