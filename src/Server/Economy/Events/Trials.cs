using VL2.Database.Values;

namespace Server.Economy;

/// <summary>The trials of an event. Each of the player's heroes has a few battles, and their victories bring points.</summary>
public sealed class Trials
{
    /// <summary>The points for a hero's first victory, for the second and so on. Each hero has as many battles as there are numbers here.</summary>
    [Limits(0, 1_000_000)] public required int[] points;

    /// <summary>How many heroes can start on the first day of the event, and how many more on each later one. 0 if all can start at once.</summary>
    public int heroesPerDay;

    /// <summary>
    /// How many gems it costs to restart with a hero who has lost: the first time, the second and so on. The last price then stays.
    /// </summary>
    public required int[] again;

    /// <summary>How many gems it costs to count a lost battle as won. This isn't offered while restarting is free.</summary>
    public required int victory;

    /// <summary>How many days after the start of the event a hero can start.</summary>
    /// <param name="place">The index of the hero among the player's heroes, in the order in which they have joined.</param>
    public int GetDelay(int place) => heroesPerDay == 0 ? 0 : place / heroesPerDay;
}
